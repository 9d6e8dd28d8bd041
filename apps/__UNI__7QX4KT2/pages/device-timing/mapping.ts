import type { DeviceTaskAction, DeviceTaskRecord, TimerType } from '@home/api/task'
import { labelOf } from '@home/components/device-control/data-point'
import type { DataPoint, DpValue } from '@home/store/types'

/* Maps a device's data points to what a timer can do with them, and a stored timer back to the user's choices. */

/** A data point that a timer may act on; `value` is what it writes. */
export interface TimingExecuteEntry {
  dpid: number | string
  property?: string
  propertyAnotherName?: string
  value: DpValue
  /** The timer acts on it. */
  checked: boolean
  enumList?: { title: string; value: DpValue }[]
}

const onOff = [
  { title: '打开', value: true },
  { title: '关闭', value: false },
]

/** What a timer can have a drying rack do. */
export const dryingRackFunctionList: TimingExecuteEntry[] = [
  { propertyAnotherName: '烘干', dpid: '7', value: false, enumList: onOff },
  { propertyAnotherName: '风干', dpid: '6', value: false, enumList: onOff },
  { propertyAnotherName: '消毒', dpid: '5', value: false, enumList: onOff },
  { propertyAnotherName: '灯光', dpid: '4', value: false, enumList: onOff },
  { propertyAnotherName: '开关', dpid: '1', value: false, enumList: [{ title: '关闭', value: false }] },
  {
    propertyAnotherName: '动作',
    dpid: '2',
    value: 0,
    enumList: [
      { title: '上升', value: 0 },
      { title: '下降', value: 1 },
      { title: '暂停', value: 2 },
    ],
  },
].map(entry => ({ ...entry, checked: false }))

interface Rule {
  /** Which data points a timer can act on. */
  takes(point: DataPoint): boolean | undefined
  /** A new timer acts on them, and switches them on. */
  isPreset?: boolean
  /** A random timer does the opposite of the present state, whatever it did before. */
  followsState?: boolean
  /** The user chooses on or off, and nothing else. */
  isSingle?: boolean
}

const isSwitch = ({ property }: DataPoint) => property?.startsWith('switch_')
const isOnlySwitch = ({ property }: DataPoint) => property === 'switch'

const otherDevices: Rule = { takes: isOnlySwitch, isPreset: true }
const rules: Record<string, Rule> = {
  SP01: { takes: isSwitch, followsState: true },
  SP02: { takes: ({ property, dpid }) => property?.startsWith('control_') && [1, 4].includes(dpid) },
  SP05: { ...otherDevices, isSingle: true },
  SP10: { takes: isSwitch, isSingle: true },
}
const ruleOf = (categoryCode: string) => rules[categoryCode] ?? otherDevices

export const isSingleSwitch = (categoryCode: string) => ruleOf(categoryCode).isSingle === true

/** Curtains are told where to go, and a random timer writes the opposite of what the user has set. */
function toWritten(categoryCode: string, type: TimerType, value: DpValue): DpValue {
  if (categoryCode === 'SP02') return value ? 0 : 2
  return type === 'random' ? !value : value
}

function fromWritten(categoryCode: string, type: TimerType, value: DpValue): DpValue {
  if (categoryCode === 'SP02') return value === 0
  return type === 'random' ? !value : value
}

const isOf = (action: DeviceTaskAction, entry: { dpid: number | string }) =>
  String(action.dpidKey) === String(entry.dpid)

/** The data points that a timer may act on, as it acts on them now. */
export function executeEntries(
  categoryCode: string,
  points: DataPoint[],
  timer: DeviceTaskRecord,
): TimingExecuteEntry[] {
  const { taskType, onceAction = [], openAction = [] } = timer
  if (categoryCode === 'CDR00') {
    return onceAction.slice(0, 1).flatMap(action => {
      const entry = dryingRackFunctionList.find(entry => isOf(action, entry))
      return entry ? [{ ...entry, checked: true, value: action.dpidValue }] : []
    })
  }
  const { takes, isPreset = false, followsState } = ruleOf(categoryCode)
  const actions = taskType === 'loop' ? openAction : onceAction
  const isUntouched = !timer.id && !timer.onceAction
  return points.filter(takes).map(point => {
    const { dpid, property, value: present } = point
    const action = actions.find(action => isOf(action, { dpid }))
    const value = action ? fromWritten(categoryCode, taskType, action.dpidValue) : isPreset
    return {
      dpid,
      property,
      propertyAnotherName: labelOf(point),
      checked: isUntouched ? isPreset : action !== undefined,
      value: followsState && taskType === 'random' ? present : value,
    }
  })
}

/** The timer with the actions that the user has chosen. */
export function withActions(
  categoryCode: string,
  timer: DeviceTaskRecord,
  entries: TimingExecuteEntry[],
): DeviceTaskRecord {
  const actions = (valueOf: (entry: TimingExecuteEntry) => DpValue): DeviceTaskAction[] =>
    entries
      .filter(({ checked }) => checked)
      .map(entry => ({
        dpidKey: entry.dpid,
        dpidValue: valueOf(entry),
        propertiesName: entry.property,
        dpidName: entry.propertyAnotherName,
      }))
  const isLoop = timer.taskType === 'loop'
  return {
    ...timer,
    onceAction: isLoop ? [] : actions(({ value }) => toWritten(categoryCode, timer.taskType, value)),
    openAction: isLoop ? actions(() => true) : [],
    closeAction: isLoop ? actions(() => false) : [],
  }
}

/** What the timer acts on, for the row that opens the choice. */
export function executeText(categoryCode: string, entries: TimingExecuteEntry[]): string {
  const chosen = entries.filter(({ checked }) => checked)
  const [first] = chosen
  if (!first) return '请选择'
  if (isSingleSwitch(categoryCode)) return first.value ? '打开' : '关闭'
  if (categoryCode !== 'CDR00') return chosen.map(({ propertyAnotherName }) => propertyAnotherName).join(',')
  const option = first.enumList?.find(({ value }) => value === first.value)
  return `${first.propertyAnotherName}:${option?.title ?? ''}`
}

const rackMoves = ['上升', '下降', '停止']

/** What a stored timer does, for the list of timers. */
export function actionText(categoryCode: string, timer: DeviceTaskRecord): string {
  const { taskType, onceAction = [], openAction = [] } = timer
  if (taskType !== 'time') {
    return (taskType === 'loop' ? openAction : onceAction).map(({ dpidName }) => dpidName).join('、')
  }
  const isRack = categoryCode === 'CDR00'
  const [on, off] = isRack ? ['开', '关'] : ['打开', '关闭']
  return onceAction
    .map(({ dpidKey, dpidName, dpidValue }) => {
      if (isRack && String(dpidKey) === '2') return `动作:${rackMoves[Number(dpidValue)] ?? ''}`
      const isOn = categoryCode === 'SP02' ? dpidValue === 0 : dpidValue === true
      return [dpidName, isOn ? on : off].filter(Boolean).join(':')
    })
    .join('、')
}
