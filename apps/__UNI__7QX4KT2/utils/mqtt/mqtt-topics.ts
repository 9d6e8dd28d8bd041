import type { DeviceDetail, SpaceDeviceItem, SpaceRecord } from '@home/store/types'

interface Household {
  userId?: string
  /** The current family. */
  spaceId?: string
  families: Pick<SpaceRecord, 'spaceId'>[]
}

const presence = (source: string) => [
  `/smart-home-event/app/${source}/online`,
  `/smart-home-event/app/${source}/offline`,
]

/** Where the cloud tells that one device comes and goes. Those of a gateway share their topics. */
export const presenceTopics = ({ deviceId, deviceType, gatewayId }: DeviceDetail) =>
  presence(deviceType === '1' ? `${gatewayId}/child/+` : deviceId)

/** What the application hears while a family is on screen: its devices' presence, its lists and its doorbells. */
export function familyTopics(
  devices: Pick<SpaceDeviceItem, 'deviceId' | 'deviceType'>[],
  { userId, spaceId, families }: Household,
): string[] {
  const ids = (type: string) =>
    devices.filter(({ deviceType }) => String(deviceType) === type).map(({ deviceId }) => deviceId)
  return [
    ...ids('2').flatMap(presence),
    ...ids('0').flatMap(gateway => [...presence(gateway), ...presence(`${gateway}/child/+`)]),
    `/smart-home-space/${userId}/unshare/space`,
    `/smart-home-space/${userId}/transfer/space`,
    ...(spaceId ? [`/smart-home-device/${spaceId}/device/list/change`] : []),
    ...families.map(family => `/smart-home-device/${family.spaceId}/device/doordell/call`),
  ]
}

/** Tells of devices that come to a family, and go. */
export const isListChange = (topic: string) => topic.endsWith('/device/list/change')
