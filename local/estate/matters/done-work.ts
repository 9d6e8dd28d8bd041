import { hour, makeId, timeText } from '../ids'
import { personNamed } from '../people/people'
import { photo } from '../photos'
import { asRecord, asRow, houseNamed } from '../places/houses'
import { find, page, type Call, type Services } from '../services'
import { doneInspectionRows, donePatrolRows, oldRepairRows, serviceContactRows } from '../tables/done-work'

/** So long ago, but in the present month. */
function earlier(hours: number) {
  const now = new Date()
  const monthStart = new Date(now.getFullYear(), now.getMonth()).getTime()
  return Math.max(monthStart, now.getTime() - hours * hour)
}

const seedDoneWork = () => ({
  inspections: doneInspectionRows.map(({ name, by, hours, isLate }, index) => ({
    taskId: makeId('task', index + 1),
    handler: personNamed(by).id,
    inspectPlanName: name,
    checkInStatus: isLate ? '0' : '1',
    planInspectTime: `${timeText(earlier(hours + 2))}至${timeText(earlier(hours))}`,
    inspectRouteName: '设备用房路线',
    planStaff: by,
    doneTime: timeText(earlier(hours)),
  })),
  patrols: donePatrolRows.map(({ name, by, hours, isLate }, index) => ({
    patrolId: makeId('task', 1001 + index),
    handler: personNamed(by).id,
    patrolRouteName: name,
    checkInStatus: isLate ? '0' : '1',
    patrolDate: timeText(earlier(hours)).slice(0, 10),
    patrolTime: '20:00:00,22:00:00',
    personListName: by,
    planPersonListName: by,
    doneTime: timeText(earlier(hours)),
  })),
  repairs: oldRepairRows.map(({ by, house, type, content, handler, hours, fee, remark }, index) => {
    const { buildingName, unitName, houseName, name } = houseNamed(house)
    const { phone } = personNamed(by)
    return {
      repairId: makeId('repair', index + 1),
      repairType: type,
      status: remark ? '2' : '1',
      buildingName,
      unitName,
      houseName,
      currentHouseName: name,
      personName: by,
      phoneNumber: phone,
      content,
      isASAP: index % 2,
      reserveTimeBegin: timeText(earlier(hours + 3)),
      reserveTimeEnd: timeText(earlier(hours + 1)),
      handler: personNamed(handler).id,
      handlerName: handler,
      picPath1: photo('pipe'),
      ...(remark && {
        feeAmount: fee ?? 0,
        remark,
        maintainTime: timeText(earlier(hours)),
        donePicPath: photo('repaired'),
      }),
    }
  }),
})

const work = seedDoneWork()

interface Done {
  handler?: string
  doneTime?: string
  maintainTime?: string
}

const isOf =
  (handler = '', month = '') =>
  (record: Done) =>
    record.handler === handler && (record.doneTime ?? record.maintainTime ?? '').startsWith(month)

const count = (records: Done[], { staffId, date }: Call['query']) => ({
  allTaskNum: records.filter(
    record =>
      record.handler === staffId &&
      (!(record.doneTime ?? record.maintainTime) || isOf(staffId, date)(record)),
  ).length,
  completedTaskNum: records
    .filter(record => record.doneTime ?? record.maintainTime)
    .filter(isOf(staffId, date)).length,
})

/** Open tasks count in every month. */
const monthWork = ({ estate, query }: Call) => ({
  staffId: query.staffId,
  complainRecord: count(estate.complaints, query),
  inspectTask: count(work.inspections, query),
  patrolInfo: count(work.patrols, query),
  repairRecord: count(work.repairs, query),
})

export const doneWorkServices: Services = {
  'GET /pmd/staff/getWorkInfoDone': monthWork,
  'GET /pmd/staff/getWorkInfo': monthWork,
  'GET /pmd/inspect/complete/page': ({ user, query }) =>
    page(work.inspections.filter(isOf(user.id, query.date)), query),
  'GET /pmd/patrol/complete/page': ({ user, query }) =>
    page(work.patrols.filter(isOf(user.id, query.date)), query),
  'GET /pmd/repair-record/staff/page': ({ query }) =>
    page(
      work.repairs
        .filter(({ status }) => status === query.status)
        .filter(isOf(query.handler, query.date))
        .map(asRow),
      query,
    ),
  'GET /pmd/repair-record/staff/:repairId': ({ params }) =>
    asRecord(find(work.repairs, 'repairId', params.repairId, '报修')),

  'POST /pmd/staff/servicePerson/list': () =>
    serviceContactRows.map(([personName, phone]) => ({ personName, phone })),
}
