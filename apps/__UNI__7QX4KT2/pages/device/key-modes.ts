import type { DataPoint } from '@home/store/types'

/** What a key of a multifunction panel can be: the value of its mode, and its data point in that mode. */
export const keyModes = {
  switch: { title: '设为普通开关', value: 0, partner: 'switchDpId' },
  scene: { title: '设为场景开关', value: 1, partner: 'sceneDpId' },
} as const

export type KeyMode = keyof typeof keyModes

/** The data point that holds the mode of a key, which is known by its data point in the present mode. */
export const modePoint = (points: DataPoint[] = [], mode: KeyMode, dpid?: number) =>
  points.find(({ extra }) => extra && dpid !== undefined && extra[keyModes[mode].partner] === dpid)
