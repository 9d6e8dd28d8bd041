import type { DataPoint } from '@home/store/types'

/** The channels that the user can switch; every one of a group can be. */
export const channelsOf = (points: DataPoint[], isGroup: boolean) =>
  points.filter(point => point.property?.startsWith('switch') && (isGroup || point.control))

/** Whether every channel is on, and whether none is; also those that the user can't switch count. */
export function overallState(points: DataPoint[]) {
  const switches = points.filter(point => point.property?.startsWith('switch_'))
  return { isAllOn: switches.every(point => point.value), isAllOff: !switches.some(point => point.value) }
}
