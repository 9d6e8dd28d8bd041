import type { DpControls } from '@home/store/types'
import type { Device } from './world'

/** A motor by its data points. */
interface Motor {
  command: number
  position: number
  /** Where it shall go, on motors that tell this apart from where they stand. */
  target?: number
  /** The position that each command leads to. */
  ends: Record<number, number>
  stop: number
}

const cover: Motor = { command: 1, position: 2, ends: { 0: 100, 2: 0 }, stop: 1 }
const curtains = [cover, { ...cover, command: 4, position: 5 }]

const motors: Record<string, Motor[]> = {
  'curtain-page': curtains,
  'nonIntegrated-cirtain-page': curtains,
  'SS11-page': [cover],
  'curtainmotor-page': [{ command: 1, position: 3, target: 2, ends: { 0: 0, 2: 100 }, stop: 1 }],
  'clothes-drying-rack-page': [{ command: 2, position: 3, ends: { 0: 0, 1: 100 }, stop: 2 }],
}

const stepSize = 20

/** What a device's motors do next by themselves; nothing when all of them rest. */
export function nextStep({ component, points }: Device): DpControls | undefined {
  const value = (dpid: number) => points.find(point => point.dpid === dpid)?.value as number | undefined
  const next: DpControls = {}
  for (const { command, position, target, ends, stop } of motors[component] ?? []) {
    const present = value(position)
    if (present === undefined) continue
    const end = ends[value(command)!]
    const goal = end ?? value(target ?? position)!
    if (goal === present) {
      if (end !== undefined) next[command] = stop
      continue
    }
    next[position] = present + Math.sign(goal - present) * Math.min(stepSize, Math.abs(goal - present))
    if (target && end !== undefined) next[target] = next[position]
  }
  return Object.keys(next).length ? next : undefined
}
