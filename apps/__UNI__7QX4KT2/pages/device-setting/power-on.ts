import { labelOf } from '@home/components/device-control/data-point'
import type { DataPoint } from '@home/store/types'

/** What a switch does when the power comes back; the position is the value. */
export const powerOnStateNames = ['断电', '通电', '记忆']
export const stateName = ({ value }: DataPoint) => powerOnStateNames[Number(value)] ?? ''

/** By category: the data point of the power-on state → that of its switch, which has the name. */
const multifunction = { 39: 24, 40: 25, 41: 26, 42: 27, 43: 28, 44: 29 }
const relayDpMaps: Record<string, Record<number, number>> = {
  SP01: { 29: 1, 30: 2, 31: 3, 32: 4 },
  SP03: { 14: 1 },
  SP04: multifunction,
  SP09: multifunction,
  SP10: { 27: 1 },
}

/** On panels whose keys can run scenes: the data point of a key's mode → that of its power-on state. */
const modeRelayDpMap: Record<number, number> = { 18: 39, 19: 40, 20: 41, 21: 42, 22: 43, 23: 44 }

/** The power-on states that a device keeps. */
export function relayPoints(categoryCode: string, points: DataPoint[]) {
  const start = ['SP03', 'SP10'].includes(categoryCode) ? 'relay_status' : 'relay_status_'
  return points.filter(({ property }) => property?.startsWith(start))
}

/** Those that the user can set: a key that runs a scene has none. */
export function powerOnPoints(categoryCode: string, points: DataPoint[]) {
  if (!['SP04', 'SP09'].includes(categoryCode)) return relayPoints(categoryCode, points)
  return points
    .filter(({ property, value }) => property?.startsWith('mode_') && String(value) === '0')
    .flatMap(mode => points.find(({ dpid }) => dpid === modeRelayDpMap[mode.dpid]) ?? [])
}

/** The name of the switch whose power-on state this is. */
export const switchName = (categoryCode: string, relay: DataPoint, points: DataPoint[]) =>
  labelOf(points.find(({ dpid }) => dpid === relayDpMaps[categoryCode]?.[relay.dpid]))

/** The state that all have; nothing when they differ. */
export function commonState(relays: DataPoint[]) {
  const [first, ...others] = relays
  return first && others.every(({ value }) => String(value) === String(first.value))
    ? stateName(first)
    : undefined
}

/** All power-on states in one text. */
export function powerOnText(categoryCode: string, points: DataPoint[]) {
  const relays = relayPoints(categoryCode, points)
  const state = commonState(relays)
  if (state !== undefined) return categoryCode === 'SP03' ? `${state}(所有开关)` : `所有开关(${state})`
  return relays.map(relay => switchName(categoryCode, relay, points) + stateName(relay)).join('、')
}
