import { labelOf } from '@home/components/device-control/data-point'
import type { DataPoint, DpValue } from '@home/store/types'
import { powerOnText, relayPoints } from './power-on'

/** One row of the settings page. */
export interface Setting {
  title: string
  value?: string
  /** Route key of the page that the row opens. */
  opens?: 'setting-edit' | 'setting-switch-log'
  /** What the row writes to: one of the options, a number of seconds, or on and off. */
  point?: DataPoint
  options?: { value: DpValue; title: string; note?: string }[]
  /** The option in force can be chosen again: the members of a group may differ. */
  canRepeat?: boolean
  isSeconds?: boolean
}

/** Settings that belong together, such as those of one curtain. */
export interface Section {
  title?: string
  settings: Setting[]
}

interface Device {
  categoryCode: string
  points: DataPoint[]
  backlight?: DataPoint
}

const lightModeOptions = [
  { id: 0, title: '指示灯关闭' },
  { id: 1, title: '指示开关', note: '指示灯状态可传达灯的开/关' },
  { id: 2, title: '指示位置', note: '关灯时亮起，可夜间指示开关的位置' },
]

const directions = [
  { value: 0, title: '正向' },
  { value: 1, title: '反向' },
]

type Rule = (device: Device) => Setting[]

const powerOn: Rule = ({ categoryCode, points }) =>
  relayPoints(categoryCode, points).length
    ? [{ title: '上电状态设置', value: powerOnText(categoryCode, points), opens: 'setting-edit' }]
    : []

function lightMode({ points }: Device): Setting[] {
  const point = points.find(({ property }) => property === 'light_mode')
  if (!point) return []
  const options = (point.enumList ?? []).map(({ value, text }) => {
    const { title = text, note } = lightModeOptions.find(({ id }) => String(id) === String(value)) ?? {}
    return { value, title, note }
  })
  const value = lightModeOptions.find(({ id }) => String(id) === String(point.value))?.title
  return [{ title: '指示灯状态设置', value, point, options }]
}

const backlight: Rule = ({ backlight }) => (backlight?.dpid ? [{ title: '背光开关', point: backlight }] : [])

function direction(point?: DataPoint): Setting[] {
  const value = Number(point?.value || 0) ? '反向' : '正向'
  return point ? [{ title: '电机转向', value, point, options: directions, canRepeat: true }] : []
}

const calibration = (point?: DataPoint): Setting[] =>
  point ? [{ title: '快捷校准', value: `${Number(point.value) || 1}S`, point, isSeconds: true }] : []

const log: Rule = () => [{ title: '开关日志', opens: 'setting-switch-log' }]

/** The rows of a category from top to bottom; each is left out on a device that lacks its data point. */
const rows: Record<string, Rule[]> = {
  SP00: [backlight],
  SP01: [powerOn, lightMode, backlight],
  SP02: [backlight],
  SP03: [powerOn, lightMode],
  SP04: [powerOn, backlight],
  SP09: [powerOn, backlight],
  SP10: [log, powerOn],
  CT00: [({ points }) => direction(points.find(({ dpid }) => dpid === 5))],
}

/** Data points of the curtains of one panel: name, direction of the motor, calibration. */
const curtains = [
  [1, 8, 10],
  [4, 9, 11],
]

function curtainSections(points: DataPoint[]): Section[] {
  return curtains.map(dpids => {
    const [named, turns, calibrates] = dpids.map(dpid => points.find(point => point.dpid === dpid))
    return { title: labelOf(named), settings: [...direction(turns), ...calibration(calibrates)] }
  })
}

/** What can be set on a device or group. */
export function settingsOf(device: Device): Section[] {
  const { categoryCode, points } = device
  return [
    ...(categoryCode === 'SP02' ? curtainSections(points) : []),
    { settings: (rows[categoryCode] ?? []).flatMap(rule => rule(device)) },
  ].filter(({ settings }) => settings.length)
}

/** Whole seconds that a calibration can take. */
export const isCalibrationTime = (text: string) =>
  /^\d+$/.test(text) && Number(text) >= 10 && Number(text) <= 900
