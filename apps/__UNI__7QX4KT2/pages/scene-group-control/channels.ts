import type { GroupControlAction, GroupControlScene, GroupType } from '@home/api/group-control'
import { labelOf } from '@home/components/device-control/data-point'
import type { DataPoint, DeviceDetail } from '@home/store/types'

/** What one device can add to a group control: data points that belong together, the first of which is the key. */
export interface Channel {
  dpKey: number
  desc: string
  points: DataPoint[]
}

/** Data points of the channels, where the kind names them by number. */
const lightChannels = [[1, 2, 24]]
const curtainChannels = [
  [1, 2],
  [4, 5],
]

/** The channels of a device that a group control of this kind can have. */
export function channelsOf(device: DeviceDetail, kind: GroupType): Channel[] {
  const { categoryCode, dpDetailBO: points = [] } = device
  if (kind === 'switch') return switchPoints(categoryCode, points).map(point => channel(point.dpid, [point]))
  const dpids = kind === 'light' ? lightChannels : curtainChannels.slice(0, categoryCode === 'CT00' ? 1 : 2)
  return dpids
    .map(group =>
      channel(
        group[0]!,
        points.filter(({ dpid }) => group.includes(dpid)),
      ),
    )
    .filter(({ points }) => points.length)
}

function channel(dpKey: number, points: DataPoint[]): Channel {
  const desc = labelOf(points.find(({ dpid }) => dpid === dpKey))
  return { dpKey, desc, points }
}

/** On panels whose keys can run scenes, only those that are plain switches. */
function switchPoints(categoryCode: string, points: DataPoint[]) {
  if (!['SP04', 'SP09'].includes(categoryCode))
    return points.filter(({ property }) => property?.startsWith('switch_'))
  return points
    .filter(({ property, value }) => property?.startsWith('mode_') && String(value) === '0')
    .flatMap(mode => points.find(({ dpid }) => dpid === mode.extra?.switchDpId) ?? [])
}

const toMember = (
  { deviceId, deviceName, categoryCode, pictureUrl }: DeviceDetail,
  { dpKey, desc, points }: Channel,
): GroupControlAction => ({
  deviceId,
  deviceName,
  categoryCode,
  pictureUrl,
  desc,
  dpKey,
  properties: points.map(point => ({
    dpidKey: point.dpid,
    propertiesName: point.property,
    dpidName: labelOf(point),
  })),
})

/** The group control with these channels of a device in place of those it had, at the end. */
export const withChannels = (
  group: GroupControlScene,
  device: DeviceDetail,
  channels: Channel[],
  groupType: GroupType,
): GroupControlScene => ({
  ...group,
  groupType,
  groupActions: [
    ...group.groupActions.filter(({ deviceId }) => deviceId !== device.deviceId),
    ...channels.map(channel => toMember(device, channel)),
  ],
})
