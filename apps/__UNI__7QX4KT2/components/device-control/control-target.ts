import { failureText } from '@platform/http'
import { controlDevice, controlGroup } from '../../api/device'
import { globalData } from '../../config/environment'
import { mainStore } from '../../store/main'
import type { DataPoint, DpControls } from '../../store/types'
import { withValue } from './data-point'
import { applyValues, deviceRecord } from './device-record'
import { gatewayOf, lanWrite } from './lan-gateway'

/** What commands go to: a device, or a group of devices that act as one. */
export interface ControlTarget {
  isOnline(): boolean
  /** The data points as the phone knows them. */
  points(): DataPoint[]
  /** Sends values by data point, over the cloud or the home network. Resolves to what went wrong, or to ''. */
  send(values: DpControls): Promise<string>
  /** Puts values into the record. */
  keep(values: DpControls): void
}

export const deviceTarget = (deviceId: string): ControlTarget => ({
  isOnline: () => deviceRecord(deviceId)?.deviceDetail?.state === 'online',
  points() {
    const { dplist = [], backlight } = deviceRecord(deviceId) ?? {}
    return backlight ? [...dplist, backlight] : dplist
  },
  async send(dpControls) {
    if (globalData.lanEnv) return lanWrite(gatewayOf(deviceId), 'write', deviceId, dpControls)
    const answer = await controlDevice({ deviceId, dpControls })
    return answer.success ? '' : failureText(answer)
  },
  keep: values => applyValues(deviceId, values),
})

/** A group counts as online; its members may differ. */
export function groupTarget(groupId: string): ControlTarget {
  const store = mainStore()
  const isOpen = () => store.virtualGroupDetail.deviceId === groupId
  const record = () => (isOpen() ? store.virtualGroupDetail : store.localGroupdeviceDetail[groupId])
  const points = () => record()?.dplist ?? []
  return {
    isOnline: () => true,
    points,
    async send(dpControls) {
      if (globalData.lanEnv) {
        const { gatewayUuid, virtualDeviceId = '' } = record() ?? {}
        return lanWrite(gatewayUuid, 'group/write', virtualDeviceId, byGroup(points(), dpControls))
      }
      const answer = await controlGroup({ id: groupId, dpControls })
      return answer.success ? '' : failureText(answer)
    },
    keep(values) {
      const group = record()?.deviceDetail
      if (!group) return
      const changed = { ...group, objectModelList: points().map(point => withValue(point, values)) }
      if (isOpen()) store.getCurVirtualGroupDeviceDetail(changed, groupId)
      else store.saveGroupDetail(changed, groupId)
    },
  }
}

/** On the home network the data points of a group go by the names of their own groups. */
const byGroup = (points: DataPoint[], values: DpControls): DpControls =>
  Object.fromEntries(
    Object.entries(values).map(([dpid, value]) => [
      points.find(point => String(point.dpid) === dpid)?.groupId ?? dpid,
      value,
    ]),
  )
