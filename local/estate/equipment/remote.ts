/*
 * Carries out remote inspections of equipment rooms and shows them as summaries, lists, reports
 * and a PDF. A run enters estate.remoteRuns through newRun, either from the seed or from execute,
 * and the list stays newest first, which the services rely on when they take the first run as the
 * latest. Room results and orders are kept in the run, while sensor rows and counts are worked out
 * from its rooms at each request.
 */
import { sideOf } from '@estate/components/table-device-run-data/limits'
import { day, hour, isInPeriod, makeId, recordNumber, timeText } from '../ids'
import { reportFinding } from '../orders/registration'
import type { WorkOrder } from '../orders/work-order'
import { viewOf } from '../orders/work-order-view'
import { serviceTrees } from '../orders/service-types'
import { personNamed, type Person } from '../people/people'
import { projectAround } from '../people/staff'
import { homeProject, projectOf, type Project } from '../places/projects'
import { find, page, Refusal, type Call, type Services } from '../services'
import { plenty } from '../tables/plenty'
import { makePdf } from './report-pdf'
import { rooms, roomsOf, type Room } from './rooms'
import { sensorsOf } from './sensors'

interface RoomResult {
  room: Room
  isAbnormal: boolean
  /**
   * Judged apart from isAbnormal: it comes from cameraResult, not from checkResult.
   */
  arePicturesAbnormal: boolean
  text: string
  order?: WorkOrder
}

/** A remote inspection that was carried out. */
export interface RemoteRun {
  businessId: string
  reportNo: string
  project: Project
  by: Person
  at: number
  rooms: RoomResult[]
}

/**
 * Adds a run at the front and gives it its numbers. Callers must add runs in order of time,
 * because nothing sorts the list afterwards.
 */
const newRun = (runs: RemoteRun[], run: Omit<RemoteRun, 'businessId' | 'reportNo'>) => {
  // The number follows the length, so it stays unique as long as no run is removed: the first run
  // gets 1 and task number 5001.
  const number = runs.length + 1
  runs.unshift({
    ...run,
    reportNo: recordNumber('YC', run.at, number),
    businessId: makeId('task', 5000 + number),
  })
}

/** Oldest first, so that the newest stands on top. */
export function seedRemoteRuns(): RemoteRun[] {
  const runs: RemoteRun[] = []
  // Each entry pairs a person with an age: index 0 of plenty lies 60 days and one hour back, the
  // last entry one day and one hour.
  for (const [name, age] of [
    ...plenty(index => ['王强', (60 - index) * day] as const),
    ['王强', 9 * day],
    ['陈建国', 6 * day],
    ['王强', day],
  ] as const)
    newRun(runs, {
      project: homeProject,
      by: personNamed(name),
      at: Date.now() - age - hour,
      rooms: roomsOf(homeProject).map((room, index) => ({
        room,
        isAbnormal: index === 1,
        arePicturesAbnormal: false,
        text: index === 1 ? '水泵电机温度偏高，需持续观察' : '运行正常',
      })),
    })
  return runs
}

/** A sensor as the records of inspections show it: 1 normal, 2 alarm, 3 offline. */
const sensorChecks = (room: Room, at: number, order?: WorkOrder) =>
  room.devices.flatMap(sensorsOf).map(sensor => {
    // Negative below the bounds, positive above them, falsy within.
    const side = sideOf(sensor.value, sensor.metrics)
    // Offline outranks an alarm: a sensor that is both gets 3 and is left out of
    // pointAbnormalCount.
    const isOffline = sensor.onlineStatus !== '在线'
    return {
      sensorNo: sensor.deviceId,
      checkName: sensor.propertyName,
      name: sensor.cabinetName,
      itemCheckResult: isOffline ? 3 : side ? 2 : 1,
      itemResultDesc: side ? `${sensor.propertyName}过${side < 0 ? '低' : '高'}告警` : '正常',
      orderNo: side ? order?.no : undefined,
      distributeTime: side && order ? timeText(order.createdAt) : undefined,
      status: isOffline ? 7 : 1,
      parameter: sensor.formatValue,
      threshold: JSON.stringify(sensor.metrics),
      createTime: timeText(at),
    }
  })

const ordersOf = ({ rooms }: RemoteRun) => rooms.flatMap(({ order }) => order ?? [])
/**
 * An open order is measured against now, so it can become late between two requests; finishing
 * exactly at the deadline is in time.
 */
const isLate = ({ finish, deadline }: WorkOrder) => (finish?.at ?? Date.now()) > deadline

const countsOf = (run: RemoteRun) => {
  // No order is passed, because itemCheckResult depends on the sensor alone.
  const sensors = run.rooms.flatMap(({ room }) => sensorChecks(room, run.at))
  return {
    spaceCount: run.rooms.length,
    spaceAbnormalCount: run.rooms.filter(({ isAbnormal }) => isAbnormal).length,
    pointCount: sensors.length,
    pointAbnormalCount: sensors.filter(({ itemCheckResult }) => itemCheckResult === 2).length,
    orderCount: ordersOf(run).length,
    orderAbnormalCount: ordersOf(run).filter(isLate).length,
  }
}

/**
 * The row shared by the history, the report list and the report. One abnormal room is enough for
 * checkResult 2.
 */
const entryOf = (run: RemoteRun) => ({
  ...countsOf(run),
  businessId: run.businessId,
  reportNo: run.reportNo,
  projectName: run.project.name,
  taskBeginTime: timeText(run.at),
  executePerson: run.by.name,
  checkResult: run.rooms.some(({ isAbnormal }) => isAbnormal) ? 2 : 1,
})

const runOf = ({ estate }: Call, businessId: unknown) =>
  find(estate.remoteRuns, 'businessId', businessId, '巡检记录')

/**
 * Turns the submitted room checks into a run. The form is checked before the map, because the map
 * calls reportFinding for work orders; the run is added last, so a throw on the way leaves
 * remoteRuns as it was.
 */
function execute(call: Call) {
  const { estate, user, body } = call
  const project = projectAround(body.projectId)
  const checks: Record<string, any>[] = body.roomCheckVoList ?? []
  if (!checks.length) throw new Refusal('请选择需巡检的项目/设施空间')
  if (checks.some(({ checkResult, resultDesc }) => !checkResult || !resultDesc))
    throw new Refusal('还有设备房未完成巡检')
  // The list is only tested for being non-empty; an order's type comes from the orderType of its
  // own check.
  if (!body.deviceRepairTypeList?.length) throw new Refusal('缺少服务类型')
  // The comparisons are strict: only the number 2 marks a room abnormal and only the number 1 asks
  // for an order. The two are independent, so a normal room can have an order as well.
  const results = checks.map((check): RoomResult => {
    const room = find(rooms, 'id', check.facilitySpaceId, '设施空间')
    return {
      room,
      isAbnormal: check.checkResult === 2,
      arePicturesAbnormal: check.cameraResult === 2,
      text: check.resultDesc,
      order:
        check.createOrder === 1
          ? reportFinding(call, check.orderType, {
              place: { id: room.nodeId, name: room.region, detail: room.name },
              device: { name: room.name, serial: room.code },
              content: check.resultDesc,
            })
          : undefined,
    }
  })
  newRun(estate.remoteRuns, { project, by: user, at: Date.now(), rooms: results })
}

/**
 * Without a third argument the default takes the first of runs, hence the newest. With no runs at
 * all, the project's own rooms fill the list without orders, and spaceCount is the only count.
 * businessIds names just the runs that have orders.
 */
const detailOf = (project: Project, runs: RemoteRun[], [run] = runs) => ({
  ...(run ? countsOf(run) : { spaceCount: roomsOf(project).length }),
  projectName: project.name,
  businessIds: runs.filter(run => ordersOf(run).length).map(({ businessId }) => businessId),
  roomCheckVoList: (run?.rooms ?? roomsOf(project).map(room => ({ room, order: undefined }))).map(
    ({ room, order }) => ({
      facilitySpaceName: room.name,
      picture: room.cameras.find(({ picUrl }) => picUrl)?.picUrl,
      sensorCheckVoList: sensorChecks(room, run?.at ?? Date.now(), order),
    }),
  ),
})

/** The report of a run, which stays as it was. */
const reportOf = (run: RemoteRun) => ({
  ...entryOf(run),
  pointNames: run.rooms.map(({ room }) => room.name).join('、'),
  roomCheckVoList: run.rooms.map(({ room, isAbnormal, arePicturesAbnormal, text, order }) => ({
    facilitySpaceName: room.name,
    cameraNo: room.cameras[0]?.sn,
    picUrlList: room.cameras.length ? room.cameras.flatMap(({ picUrl }) => picUrl ?? []) : undefined,
    cameraResult: arePicturesAbnormal ? 2 : 1,
    sensorCheckVoList: sensorChecks(room, run.at, order),
    checkResult: isAbnormal ? 2 : 1,
    resultDesc: text,
  })),
})

/**
 * Looks the run up by its report number, not its businessId, and writes one line for each room
 * after the heading lines.
 */
function reportFile({ estate, query }: Call) {
  const run = find(estate.remoteRuns, 'reportNo', query.reportNo, '报告')
  const { reportNo, projectName, taskBeginTime, executePerson, roomCheckVoList } = reportOf(run)
  return makePdf('远程巡检报告', [
    `报告编号：${reportNo}`,
    `项目名称：${projectName}`,
    `巡检时间：${taskBeginTime}`,
    `巡检人员：${executePerson}`,
    '',
    ...roomCheckVoList.map(
      room => `${room.facilitySpaceName}：${room.checkResult === 1 ? '正常' : '异常'}，${room.resultDesc}`,
    ),
  ])
}

const root = '/app/device-remote-inspection'

export const remoteServices: Services = {
  [`GET ${root}/remote-inspection-info`]: ({ estate, query }) => {
    const project = projectAround(query.orgId)
    // The filter keeps the order of remoteRuns, so the first match is the project's latest run.
    // Projects are compared as objects, so projectAround has to return the very object that the
    // run holds.
    const runs = estate.remoteRuns.filter(run => run.project === project)
    const [latest] = runs
    const counts = latest ? countsOf(latest) : { spaceCount: roomsOf(project).length }
    return {
      ...counts,
      actualCount: latest ? 1 : 0,
      actualInspectTime: latest && timeText(latest.at),
      taskCollectList: [{ ...counts, projectId: project.projectId, projectName: project.name }],
    }
  },

  // Shows the caller's own runs only, by identity of the person; a missing projectName matches
  // every project.
  [`GET ${root}/history`]: ({ estate, user, query }) =>
    page(
      estate.remoteRuns
        .filter(({ by, project }) => by === user && project.name.includes(query.projectName ?? ''))
        .map(entryOf),
      query,
    ),

  // The period is shifted down by one, so inspectDateType 1 becomes 0, while an absent value is
  // handed on unshifted. The checkResult filter follows the map because entryOf derives that
  // field, and it compares text because the query holds text.
  [`GET ${root}/report-list`]: ({ estate, query }) =>
    page(
      estate.remoteRuns
        .filter(
          ({ project, by, at }) =>
            project.projectId === query.projectId &&
            by.name.includes(query.executePerson ?? '') &&
            isInPeriod(at, query.inspectDateType && Number(query.inspectDateType) - 1),
        )
        .map(entryOf)
        .filter(({ checkResult }) => !query.checkResult || String(checkResult) === query.checkResult),
      query,
    ),
  [`GET ${root}/remote/:businessId`]: call => reportOf(runOf(call, call.params.businessId)),
  'POST /app/deviceinspectionpdfreport/download/remote?': reportFile,

  'GET /app/remote/inspection/query/facility/data': call => {
    // Splitting an empty text gives one empty id; it is dropped so that no ids means all rooms of
    // the project.
    const ids = (call.query.facilitySpaceId ?? '').split(',').filter(id => id)
    return roomsOf(projectAround(call.query.projectId))
      .filter(({ id }) => !ids.length || ids.includes(id))
      .map(({ id, name, cameras, devices }) => ({
        facilitySpaceId: id,
        name,
        cameraDtoList: cameras,
        cabinetIds: devices.slice(0, 4).map(({ deviceId }) => deviceId),
      }))
  },

  'GET /app/projectDeviceFacilityRepair/getServiceTreeByOrgId': () => serviceTrees[2],
  'POST /app/remote/inspection/execute': execute,

  [`GET ${root}/remote-project/:projectId`]: ({ estate, params }) => {
    const project = projectOf(params as { projectId: string })
    return detailOf(
      project,
      estate.remoteRuns.filter(run => run.project === project),
    )
  },
  [`GET ${root}/remote-project/history/:projectId/:businessId`]: call => {
    const run = runOf(call, call.params.businessId)
    // The list of one run makes this past run the one shown, in place of the newest.
    return detailOf(run.project, [run])
  },

  // Takes the values of the body whatever their keys, each the businessId of a run, and joins the
  // orders of those runs.
  [`POST ${root}/remote-project/order`]: call =>
    Object.values(call.body)
      .flatMap(id => ordersOf(runOf(call, id)))
      .map(order => {
        const view = viewOf(order, call.user)
        return {
          deviceFacilityName: order.device?.name,
          areaName: order.place.name,
          detailedLocation: order.place.detail,
          repairNo: order.no,
          createTime: view.createTime,
          handlerName: view.handlerName,
          content: order.content,
          isOverTime: isLate(order) ? 1 : 0,
          status: view.workOrderStatus,
        }
      }),
}
