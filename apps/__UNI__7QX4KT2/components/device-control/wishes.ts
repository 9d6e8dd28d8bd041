import type { DataPoint, DpControls, DpValue } from '@home/store/types'

/** A value that the user has asked for, until its command is answered. */
interface Wish {
  value: DpValue
  command: DpControls
  /** The values before this one. While the device still reports one of them, the wish is shown in its place. */
  former: (DpValue | undefined)[]
}

/** By data point. */
export type Wishes = Readonly<Record<string, Wish>>

export function addWishes(wishes: Wishes, command: DpControls, points: DataPoint[]): Wishes {
  const added = Object.entries(command).map(([dpid, value]) => {
    const present = points.find(point => String(point.dpid) === dpid)?.value
    const before = wishes[dpid]
    return [dpid, { value, command, former: [present, ...(before ? [before.value, ...before.former] : [])] }]
  })
  return { ...wishes, ...Object.fromEntries(added) }
}

/** What is left once a command has been answered; newer wishes for the same points stay. */
export const dropWishes = (wishes: Wishes, command: DpControls): Wishes =>
  Object.fromEntries(Object.entries(wishes).filter(([, wish]) => wish.command !== command))

/** The point as the user sees it. */
export function wished(point: DataPoint, wishes: Wishes): DataPoint {
  const wish = wishes[point.dpid]
  return wish?.former.includes(point.value) ? { ...point, value: wish.value } : point
}
