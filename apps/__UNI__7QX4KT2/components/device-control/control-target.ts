import { failureText } from '@platform/http'
import { controlDevice, controlGroup } from '@home/api/device'
import { globalData } from '@home/config/environment'
import { mainStore } from '@home/store/main'
import type { DataPoint, DpControls } from '@home/store/types'
import { withValue } from './data-point'
import { applyValues, deviceRecord, ensureDevice } from './device-record'
import { openGroup } from './group-record'
import { gatewayOf, lanWrite } from './lan-gateway'

/** What commands go to: a device, or a group of devices that act as one. */
export interface ControlTarget {
  isOnline(): boolean
  /** Sees to it that the phone has the record. False: it could not be had, and the user was told. */
  ensure(): Promise<boolean>
  /** The data points as the phone knows them. */
  points(): DataPoint[]
  /**
   * Sends values by data point, over the cloud or the home network; the record takes them once they are accepted.
   * Resolves to what went wrong, or to ''.
   */
  send(values: DpControls): Promise<string>
}

let commands = 0
/** The newest accepted command of each data point of a device or group. */
const accepted = new Map<string, number>()

/** Of two accepted commands to one data point the newer one counts, whichever is answered last. */
async function keepAccepted(
  id: string,
  values: DpControls,
  sending: Promise<string>,
  keep: (values: DpControls) => void,
) {
  const command = ++commands
  const failure = await sending
  if (failure) return failure
  const newest = Object.entries(values).filter(([dpid]) => command > (accepted.get(`${id} ${dpid}`) ?? 0))
  for (const [dpid] of newest) accepted.set(`${id} ${dpid}`, command)
  keep(Object.fromEntries(newest))
  return ''
}

export const deviceTarget = (deviceId: string): ControlTarget => ({
  isOnline: () => deviceRecord(deviceId)?.deviceDetail?.state === 'online',
  ensure: () => ensureDevice(deviceId),
  points() {
    const { dplist = [], backlight } = deviceRecord(deviceId) ?? {}
    return backlight ? [...dplist, backlight] : dplist
  },
  send: values =>
    keepAccepted(deviceId, values, sendToDevice(deviceId, values), accepted =>
      applyValues(deviceId, accepted),
    ),
})

async function sendToDevice(deviceId: string, dpControls: DpControls) {
  if (globalData.lanEnv) return lanWrite(gatewayOf(deviceId), 'write', deviceId, dpControls)
  const answer = await controlDevice({ deviceId, dpControls })
  return answer.success ? '' : failureText(answer)
}

/** A group counts as online; its members may differ. */
export function groupTarget(groupId: string): ControlTarget {
  const store = mainStore()
  const isOpen = () => store.virtualGroupDetail.deviceId === groupId
  const record = () => (isOpen() ? store.virtualGroupDetail : store.localGroupdeviceDetail[groupId])
  const points = () => record()?.dplist ?? []

  async function sendToGroup(dpControls: DpControls) {
    if (globalData.lanEnv) {
      const { gatewayUuid, virtualDeviceId = '' } = record() ?? {}
      return lanWrite(gatewayUuid, 'group/write', virtualDeviceId, byGroup(points(), dpControls))
    }
    const answer = await controlGroup({ id: groupId, dpControls })
    return answer.success ? '' : failureText(answer)
  }

  function keep(values: DpControls) {
    const group = record()?.deviceDetail
    if (!group) return
    const changed = { ...group, objectModelList: points().map(point => withValue(point, values)) }
    if (isOpen()) store.getCurVirtualGroupDeviceDetail(changed, groupId)
    else store.saveGroupDetail(changed, groupId)
  }

  return {
    isOnline: () => true,
    ensure: async () => record() !== undefined || openGroup(groupId),
    points,
    send: values => keepAccepted(groupId, values, sendToGroup(values), keep),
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
