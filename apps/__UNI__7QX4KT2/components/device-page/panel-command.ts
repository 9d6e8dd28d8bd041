import { copy } from '@platform/json'
import type {
  CurrentDeviceDetail,
  DataPoint,
  DpControls,
  GroupRecord,
  SpaceDeviceDetailVO,
  VirtualGroupDetail,
} from '../../store/types'

export interface DeviceControlRequest {
  deviceId: string
  dpControls: DpControls
}

/** For the cloud `id` is the group and the keys are dpids; on the LAN the virtual device and the points' groups. */
export interface GroupControlRequest {
  id: string
  dpControls: DpControls
}

/** The data points with the new values; the timestamps stay, so that the device's own report replaces them. */
export const withValues = (points: DataPoint[] = [], values: DpControls): DataPoint[] =>
  points.map(point => (point.dpid in values ? { ...copy(point), value: values[point.dpid]! } : copy(point)))

/** The write for a device and the record as it will be once the device has followed. */
export function deviceCommand(record: CurrentDeviceDetail, values: DpControls) {
  const { roomId, roomName, deviceDetail } = record
  const { backlight } = deviceDetail
  const request: DeviceControlRequest = { deviceId: record.deviceId, dpControls: { ...values } }
  const optimistic: SpaceDeviceDetailVO = {
    roomId,
    roomName,
    deviceDetail: {
      ...copy(deviceDetail),
      dpDetailBO: withValues(deviceDetail.dpDetailBO, values),
      ...(backlight && { backlight: withValues([backlight], values)[0] }),
    },
  }
  return { request, optimistic }
}

/** The write for a group, its form on the LAN, and the group as it will be. */
export function groupCommand(group: VirtualGroupDetail, values: DpControls) {
  const byGroup = Object.entries(values).map(([dpid, value]) => {
    const point = group.dplist.find(entry => String(entry.dpid) === dpid)
    return [point?.groupId ?? dpid, value]
  })
  const request: GroupControlRequest = { id: group.deviceId, dpControls: { ...values } }
  const lanRequest: GroupControlRequest = {
    id: group.virtualDeviceId,
    dpControls: Object.fromEntries(byGroup),
  }
  const record: GroupRecord = group.deviceDetail
  const optimistic: VirtualGroupDetail = {
    ...copy(group),
    deviceDetail: { ...copy(record), objectModelList: withValues(record.objectModelList, values) },
  }
  return { request, lanRequest, optimistic }
}

/**
 * The key under which rapid changes become one command: the dpid of a single change, or every dpid followed by
 * an underscore for an action over several.
 */
export function typeKey(points: DataPoint[], values: DpControls): number | string {
  const dpids = points.filter(point => point.dpid in values).map(point => point.dpid)
  return dpids.length === 1 ? dpids[0]! : dpids.map(dpid => `${dpid}_`).join('')
}

/** Finds a data point by its number or its identifier. */
export type ReadPoint = (name: number | string) => DataPoint | undefined

/** False also for a point that hasn't reported yet. */
export const hasValue = (point?: DataPoint): point is DataPoint =>
  point !== undefined && point.value !== undefined && point.value !== null && point.value !== ''

/** A raw number as it is shown: divided by the point's scale. */
export const shownValue = (point: DataPoint) => Number(point.value) / (point.scale || 1)
