import type { FacilitySpaceRecord } from '@estate/common/api/equipment/ledger'

type Code = number | string

const [blue, orange, red, green, grey] = ['#4C8FEC', '#FCA626', '#F26B6B', '#39B54A', '#B2B2B2']

const texts = new Map<unknown, string>([
  ['1', '正常运行'],
  ['2', '离线'],
  ['3', '告警中'],
])

const colours = new Map<unknown, string>([
  ['2', orange],
  ['3', red],
  ['4', red],
  ['5', green],
  ['6', grey],
  ['7', grey],
  ['8', grey],
])

/** Both know only codes that are texts; a number counts as any other value. */
export const deviceStatusText = (code?: Code) => texts.get(code) ?? ''
export const deviceStatusColor = (code?: Code) => colours.get(code) ?? blue

export const isFacilitySpaceNormal = ({ facilitySpaceStatus }: FacilitySpaceRecord) =>
  Number(facilitySpaceStatus) === 1

export const spaceColor = (space: FacilitySpaceRecord) => (isFacilitySpaceNormal(space) ? blue : red)

/** In the list of a room, devices that run stand out least. */
export const roomDeviceColor = (code?: Code) => (Number(code) === 1 ? '#323232' : deviceStatusColor(code))
