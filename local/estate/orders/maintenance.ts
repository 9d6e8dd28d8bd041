/*
 * Gives maintenance orders their device records and answers the requests that handlers make about
 * those orders. Three of the routes go through act and differ in their node key alone. The request
 * for help bypasses act: it is kept on the order itself and leaves the order's state as it was.
 */
import { makeId } from '../ids'
import { find, Refusal, type Call, type Services } from '../services'
import { maintenanceItems } from '../tables/maintenance'
import { act, type WorkOrder } from './work-order'
import { findOrder } from './work-orders'
import { devices } from '../places/devices'

/** One device of a maintenance order, with what is to be done to it. */
export interface MaintenanceRecord {
  deviceRecordId: string
  orderNo: string
  deviceId?: string
  deviceName: string
  maintenanceItemDetailVoList: Record<string, unknown>[]
}

/**
 * index counts after the filter, so the first order of type "3" gets record 1 wherever it stands
 * in the list. The device is matched by serial; without a match deviceId is undefined, and without
 * a device the service's name is used. Item ids depend on the item's place alone and so repeat
 * from record to record.
 */
export const seedMaintenance = (orders: WorkOrder[]): MaintenanceRecord[] =>
  orders
    .filter(({ type }) => type === '3')
    .map(({ no, device, service }, index) => ({
      deviceRecordId: makeId('check', index + 1),
      orderNo: no,
      deviceId: devices.find(({ deviceSn }) => deviceSn === device?.serial)?.deviceId,
      deviceName: device?.name ?? service.name,
      maintenanceItemDetailVoList: maintenanceItems.map(([operateType, description, more], item) => ({
        itemId: makeId('check', 1001 + item),
        operateType,
        description,
        instruction: '按保养规程逐项检查并如实记录',
        descRequire: '1',
        photoRequire: '1',
        videoRequire: '0',
        ...more,
      })),
    }))

/**
 * The node key is fixed when the routes are built, and the returned function handles the call. A
 * field that the body lacks goes to act as undefined.
 */
const maintenanceAction = (nodeKey: number) => (call: Call) => {
  const { repairNo, reason, hangUpEndTime } = call.body
  act(findOrder(call, repairNo), call.user, { nodeKey, content: reason, time: hangUpEndTime })
}

/** The handler asks for help with an order (1), or takes the request back (4). */
function assistance(call: Call) {
  const { repairNo, type, reason } = call.body
  const order = findOrder(call, repairNo)
  // Accepts the type as text or number; a value other than 1 counts as taking the request back.
  const isRequest = Number(type) === 1
  if (order.handler !== call.user) throw new Refusal('您不是该工单的处理人')
  if (isRequest && !reason) throw new Refusal('请填写原因')
  // Refuses a request while one is open and a withdrawal when none is, so the two have to
  // alternate.
  if (isRequest === !!order.assistance) throw new Refusal('工单状态已变化，请刷新后再试')
  // Taking back must leave undefined, because the check above reads a present value as an open
  // request.
  order.assistance = isRequest ? { reason, at: Date.now() } : undefined
}

export const maintenanceServices: Services = {
  'GET /app/maintenanceApp/maintenance/workFlowDetails/device': ({ estate, query }) =>
    find(estate.maintenance, 'deviceRecordId', query.deviceRecordId, '保养记录'),

  'POST /app/maintenanceApp/rob': maintenanceAction(1),
  'POST /app/maintenanceApp/applyHangUp': maintenanceAction(9),
  'POST /app/maintenanceApp/hangUp': maintenanceAction(10),
  'POST /app/maintenanceApp/assistanceApply': assistance,
}
