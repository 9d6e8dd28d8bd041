import { isInPeriod, makeId, timeText } from '../ids'
import { act, closingOf, type WorkOrder } from '../orders/work-order'
import { states } from '../orders/work-order-flow'
import { findOrder } from '../orders/work-orders'
import { photo } from '../photos'
import { devices } from '../places/devices'
import { find, page, Refusal, type Call, type Services } from '../services'
import { maintainedDevices, maintenanceItems, plannedStaff } from '../tables/maintenance'
import { flowServices, historyOf, keysOf, statusOf, type FindOrder } from './flow'

type Device = (typeof devices)[number]
type Item = { itemId: string; operateType: string; description: string } & Record<string, unknown>

/** One device of a maintenance order, with what is to be done to it, and what was. */
export interface MaintenanceRecord {
  deviceRecordId: string
  orderNo: string
  device: Device
  needSign: boolean
  isSignedIn: boolean
  isDone: boolean
  items: Item[]
  materials: { desc: string; amount: string }[]
}

const itemsToDo = (): Item[] =>
  maintenanceItems.map(([operateType, description, more], index) => ({
    itemId: makeId('check', 1001 + index),
    operateType,
    description,
    instruction: '按保养规程逐项检查并如实记录',
    descRequire: '1',
    photoRequire: operateType === '0' ? '1' : '0',
    videoRequire: '0',
    ...more,
  }))

/** What a device looks like that was maintained before the estate has started. */
const usualAnswers: Record<string, object> = {
  0: { result: '正常' },
  1: { result: '控制柜;机房' },
  2: { result: '已按规程完成保养', desc: '更换了老化的密封圈' },
  3: { result: 0 },
  4: { result: '', maintenanceItemAnnexList: [{ fileType: '1', filePath: photo('pump'), fileName: '现场' }] },
  5: { result: '' },
  6: { result: '42' },
}

export const seedMaintenance = (orders: WorkOrder[]): MaintenanceRecord[] =>
  orders
    .filter(({ type }) => type === '3')
    .flatMap(({ no, service, state }) => {
      const names = maintainedDevices[service.name.split('-').pop()!] ?? []
      const isDone = state === 'done'
      return names.map((name, index) => ({
        orderNo: no,
        device: find(devices, 'deviceName', name, '设备'),
        needSign: index % 2 === 0,
        isSignedIn: isDone,
        isDone,
        items: itemsToDo().map(item => ({ ...item, ...(isDone && usualAnswers[item.operateType]) })),
        materials: isDone ? [{ desc: '密封圈', amount: '35.50' }] : [],
      }))
    })
    .map((record, index) => ({ deviceRecordId: makeId('check', index + 1), ...record }))

const findMaintenance: FindOrder = (call, no) => {
  const order = findOrder(call, no)
  if (order.type !== '3') throw new Refusal('工单不存在')
  return order
}

const recordsOf = ({ estate }: Call, order: WorkOrder) =>
  estate.maintenance.filter(({ orderNo }) => orderNo === order.no)

const detail = (call: Call) => {
  const order = findMaintenance(call, call.query.orderNo)
  const records = recordsOf(call, order)
  const history = historyOf(order)
  const done = records.filter(({ isDone }) => isDone).length
  return {
    orderNo: order.no,
    projectId: undefined,
    taskName: order.content,
    status: statusOf(order),
    newStatusForApp: history.stamp,
    planStartTime: timeText(order.createdAt),
    planEndTime: timeText(order.deadline),
    actualStartTime: history.begin,
    actualEndTime: history.end,
    handlerName: order.handler?.name,
    workflowMaintenanceHandlerList: plannedStaff.split('、').map(staffName => ({ staffName })),
    closer: closingOf(order)?.by,
    closeReason: order.state === 'closed' ? order.request?.reason : undefined,
    projectWorkflowCheck: history.check,
    isOverTime: history.isLate ? '1' : '0',
    standardHours: 2,
    actualHours: history.hours,
    completeCount: done,
    incompleteCount: records.length - done,
    maintenanceItemCount: records.reduce((sum, { items }) => sum + items.length, 0),
    maintenanceDeviceDetailVoList: records.map(({ deviceRecordId, device, needSign, isDone }) => ({
      deviceRecordId,
      deviceId: device.deviceId,
      deviceName: device.deviceName,
      deviceCode: device.deviceSn,
      regionName: device.place,
      status: isDone ? '2' : '1',
      needSign: needSign ? '1' : '0',
    })),
    buttons: keysOf(order, call.user),
  }
}

/** A device that the user maintains now. */
function deviceAtWork(call: Call, deviceRecordId: unknown) {
  const record = find(call.estate.maintenance, 'deviceRecordId', deviceRecordId, '保养记录')
  const order = findMaintenance(call, record.orderNo)
  if (order.state !== 'processing' || order.handler !== call.user) throw new Refusal('您不是该工单的处理人')
  if (record.isDone) throw new Refusal('该设备已完成保养')
  return record
}

function completeDevice(call: Call) {
  const { deviceRecordId, maintenanceItemAddVoList: answers, maintenanceMaterialItemAddVoList } = call.body
  const record = deviceAtWork(call, deviceRecordId)
  if (!record.isSignedIn) throw new Refusal('请先签到')
  record.items = record.items.map(item => {
    const answer = find(
      answers as Record<string, unknown>[],
      'itemId',
      item.itemId,
      `“${item.description}”的结果`,
    )
    const { result, desc, maintenanceItemAnnexAddVoList: maintenanceItemAnnexList } = answer
    return { ...item, result, desc, maintenanceItemAnnexList }
  })
  record.materials = maintenanceMaterialItemAddVoList
  record.isDone = true
}

function complete(call: Call) {
  const order = findMaintenance(call, call.body.orderNo)
  if (recordsOf(call, order).some(({ isDone }) => !isDone)) throw new Refusal('还有设备未保养')
  act(order, call.user, { nodeKey: 19 })
}

const labels: Partial<Record<WorkOrder['state'], string>> = {
  processing: 'PROCESSING',
  hungUp: 'PROCESSING',
  hangUpApplied: 'PROCESSING',
  closeApplied: 'PROCESSING',
  transferring: 'PROCESSING',
  done: 'DONE',
  closed: 'CLOSED',
  withdrawn: 'WITHDRAW',
}
const labelOf = ({ state }: WorkOrder) => labels[state] ?? 'UNPROCESSED'

/** The labels that each choice of the filter stands for. */
const inStatus: Record<string, (order: WorkOrder) => boolean> = {
  WAIT_ACCEPT: ({ state }) => states[state].label === '1',
  ASSIGNED: ({ state }) => state === 'toAssign',
  PROCESSING: order => labelOf(order) === 'PROCESSING',
  DONE: order => labelOf(order) === 'DONE',
}

const records = (call: Call) => {
  const { status = '', dateStatus, deviceId, text = '' } = call.query
  const wanted = call.estate.orders
    .filter(
      order =>
        order.type === '3' &&
        (inStatus[status]?.(order) ?? true) &&
        isInPeriod(order.createdAt, dateStatus && Number(dateStatus) - 1) &&
        [order.content, order.handler?.name].some(value => value?.includes(text)) &&
        (!Number(deviceId) || recordsOf(call, order).some(({ device }) => device.deviceId === deviceId)),
    )
    .sort((a, b) => b.createdAt - a.createdAt)
  const { records, ...counts } = page(wanted, call.query)
  return {
    ...counts,
    records: records.map(order => {
      const { begin, end, isLate } = historyOf(order)
      return {
        orderNo: order.no,
        taskName: order.content,
        wyLabelStatus: labelOf(order),
        overdue: isLate ? '1' : '0',
        handlerName: order.handler?.name,
        planPerson: plannedStaff,
        planStartTime: timeText(order.createdAt),
        planEndTime: timeText(order.deadline),
        actualStartTime: begin,
        actualEndTime: end,
      }
    }),
  }
}

const root = '/app/maintenanceApp'

export const maintenanceServices: Services = {
  ...flowServices(
    root,
    {
      applyClose: 'applyCloseWorkOrder',
      execute: 'carryOutWorkOrder?',
      refuse: 'rejectAcceptRepairWorkOrder',
      urge: 'urgeWy?',
      assistance: `POST ${root}/assistanceApply`,
      next: `POST ${root}/getLatestWorkOrder?`,
    },
    findMaintenance,
    ({ estate }) => estate.orders.filter(({ type }) => type === '3'),
  ),
  [`GET ${root}/maintenance/workFlowDetails`]: detail,
  [`GET ${root}/maintenance/workFlowDetails/device`]: ({ estate, query }) => {
    const { device, items, materials } = find(
      estate.maintenance,
      'deviceRecordId',
      query.deviceRecordId,
      '保养记录',
    )
    return {
      deviceId: device.deviceId,
      deviceName: device.deviceName,
      maintenanceItemDetailVoList: items,
      maintenanceMaterialItemList: materials,
    }
  },
  [`GET ${root}/maintenance/signIn`]: call => {
    deviceAtWork(call, call.query.deviceRecordId).isSignedIn = true
  },
  [`PUT ${root}/maintenance/complete/device`]: completeDevice,
  [`POST ${root}/completionFeedback`]: complete,
  [`GET ${root}/maintenance/device/page`]: records,
}
