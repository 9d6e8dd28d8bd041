import type { KeySceneBinding } from '@home/api/scene-keys'
import { termTypeNames } from '@home/config/labels'
import type { TermType } from '@home/store/scene-types'
import type { DpValue } from '@home/store/types'
import { hasSceneKeys, sceneOfKey, type DeviceFeature } from './features'

export interface EnumEntry {
  value: DpValue
  text: string
}

/** The values that a data point can have. */
export interface DpSpec {
  scale: number
  enumList: EnumEntry[]
  min: number
  max: number
  step: number
}

/**
 * How the value of a feature is chosen, and the value itself as the user sees it. The record is stored with
 * actions, so its fields stay as they are.
 */
export interface DpUiConfig {
  actionType: 'event' | 'switch' | 'scene' | 'button' | 'list' | 'slider'
  title: string
  /** Absent where there is nothing to choose from. */
  dpidValue?: DpValue
  /** The scene that the key runs. */
  itemName?: string
  /** The entries to choose from; again as `btnList` or `listLen`, by kind. */
  conditionList?: EnumEntry[]
  btnList?: EnumEntry[]
  listLen?: EnumEntry[]
  min?: number
  max?: number
  step?: number
  scale?: number
  showNum?: boolean
  unit?: string
}

/** From the device's own units to those that the user sees. */
export function normalizeDpSpec(spec?: unknown): DpSpec {
  if (!spec || typeof spec !== 'object') return { scale: 1, enumList: [], min: 0, max: 100, step: 1 }
  const { enumList = [], min = 0, max = 0, step, ...rest } = spec as Partial<DpSpec>
  const scale = rest.scale || 1
  return { scale, enumList, min: min / scale, max: max / scale, step: step ? step / scale : 1 }
}

/** The first row that fits holds; a row without a data point is for all of its category. */
const units: [unit: string, categoryCode: string, showId?: string][] = [
  ['%', 'CT00'],
  ['%', 'SP02'],
  ['%', 'SP03', 'properties_2'],
  ['%', 'SS08', 'properties_2'],
  ['%', 'SS09', 'properties_3'],
  ['°C', 'SP05'],
  ['°C', 'SP07'],
  ['°C', 'SS08', 'properties_1'],
  ['°C', 'SS09', 'properties_2'],
  ['ug/m3', 'SS09', 'properties_7'],
  ['PPM', 'SS09', 'properties_4'],
  ['lux', 'SS07', 'properties_3'],
]

export const getDpUnit = (categoryCode: string, showId: string) =>
  units.find(([, category, id]) => category === categoryCode && (!id || id === showId))?.[0] ?? ''

const isNumber = ({ type, functionType }: DeviceFeature) =>
  functionType !== 'events' && (type === 'int' || type === 'long')

/** A few modes have buttons of their own. */
const buttons = ['SP05 4', 'SP05 5', 'SP06 27']

/** A curtain motor counts the other way round than its user. */
const isReversed = (categoryCode: string) => categoryCode === 'CT00'

/** How to choose the feature's value, beginning with the stored one, or with the first there is. */
export function getDpUiConfig(
  { categoryCode, bindings }: { categoryCode: string; bindings: KeySceneBinding[] },
  feature: DeviceFeature,
  { enumList, ...range }: DpSpec,
  stored?: DpValue,
): DpUiConfig {
  const { type, showId, dpId, dpDescription: title } = feature
  if (feature.functionType === 'events') return { actionType: 'event', title, dpidValue: true }
  if (isNumber(feature)) {
    const value = isReversed(categoryCode) ? 100 - Number(stored) : Number(stored)
    const dpidValue = stored === undefined ? range.min : value / range.scale
    const unit = getDpUnit(categoryCode, showId)
    return { actionType: 'slider', title, dpidValue, ...range, showNum: true, unit }
  }
  if (type !== 'enum') return { actionType: 'switch', title, dpidValue: stored ?? false }
  if (hasSceneKeys(categoryCode)) {
    const itemName = sceneOfKey(bindings, feature)?.sceneName ?? ''
    return { actionType: 'scene', title, itemName, dpidValue: stored ?? false }
  }
  const isButton = buttons.includes(`${categoryCode} ${dpId}`)
  return {
    actionType: isButton ? 'button' : 'list',
    title,
    dpidValue: stored ?? enumList[0]?.value,
    conditionList: enumList,
    btnList: isButton ? enumList : [],
    listLen: isButton ? [] : enumList,
  }
}

/** The chosen value as the device gets it. */
export function encodeDpValue({ actionType, dpidValue, scale = 1 }: DpUiConfig, categoryCode: string) {
  if (typeof dpidValue === 'boolean') return dpidValue
  const value = Number(dpidValue)
  if (actionType !== 'slider') return Number.isNaN(value) ? dpidValue! : value
  return Math.round(isReversed(categoryCode) ? 100 - value * scale : value * scale)
}

/** Enum values come as numbers or as texts. */
export const isSameValue = (one?: DpValue, other?: DpValue) => String(one) === String(other)

function valueText(
  { actionType, dpidValue, unit = '', conditionList = [] }: DpUiConfig,
  [on, off]: string[],
) {
  if (actionType === 'slider') return `${dpidValue}${unit}`
  if (actionType === 'switch') return dpidValue ? on! : off!
  return conditionList.find(({ value }) => isSameValue(value, dpidValue))?.text ?? ''
}

/** The text of a condition, which has a comparison, or of an action. */
export function describeDpChoice(ui: DpUiConfig, termType?: TermType) {
  if (ui.actionType === 'event') return `${ui.title}:开启`
  if (ui.actionType === 'scene') return `${ui.itemName}:开启`
  const comparison = termType && ui.actionType === 'slider' ? termTypeNames[termType] : ''
  return `${ui.title}:${comparison}${valueText(ui, ['开启', '关闭'])}`
}

/** The chosen value in short. */
export function summarizeDpChoice(ui: DpUiConfig) {
  if (ui.actionType === 'scene') return ui.itemName ?? ''
  return ui.actionType === 'event' ? '-' : valueText(ui, ['开', '关'])
}

/** Why the choice can't be saved yet, if so. */
export function whyIncomplete({ actionType, dpidValue }: DpUiConfig) {
  if (actionType === 'scene' && !dpidValue) return '请选择场景'
  return dpidValue === undefined ? '请选择功能' : undefined
}

/** What both a condition and an action say of the chosen value. */
const toChoice = (feature: DeviceFeature, ui: DpUiConfig, categoryCode: string) => ({
  dpidKey: feature.dpId,
  dpidValue: encodeDpValue(ui, categoryCode),
  propertiesType: feature.type,
  propertiesName: feature.dpName,
  functionType: feature.functionType,
  specialMsg: feature.dpDescription,
})

/** The comparison only counts for numbers. */
export function toCondition(
  feature: DeviceFeature,
  ui: DpUiConfig,
  categoryCode: string,
  comparison: TermType,
) {
  const choice = toChoice(feature, ui, categoryCode)
  const termType = isNumber(feature) ? comparison : 'eq'
  return {
    ...choice,
    termType,
    propertiesValue: choice.dpidValue,
    eventId: feature.eventId,
    conditionDescribe: describeDpChoice(ui, termType),
  }
}

export const toAction = (feature: DeviceFeature, ui: DpUiConfig, categoryCode: string) => ({
  ...toChoice(feature, ui, categoryCode),
  termType: 'eq' as const,
  actionDescribe: describeDpChoice(ui),
  ui,
})
