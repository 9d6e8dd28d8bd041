import type { KeySceneBinding } from '@home/api/scene-keys'
import type { DpValue } from '@home/store/types'

/** 1: for a condition; 2: for an action. */
export type PickType = 1 | 2

/** A data point or an event of a device, as scenes offer it. */
export interface DeviceFeature {
  dpId: number
  /** "properties_" and the data point's id, for properties. */
  showId: string
  /** "boolean", "enum", "int" or "long"; anything else is switched like a boolean. */
  type: string
  /** "events": something that happens, without a value. */
  functionType?: string
  eventId?: number
  dpName: string
  /** The text for the user. */
  dpDescription: string
}

export interface SceneDeviceModel {
  categoryCode: string
  productId: string
  modelList: DeviceFeature[]
}

/** The values chosen for a device so far, by `showId`, in the order in which they were first chosen. */
export type ChosenValues = ReadonlyMap<string, { dpidValue: DpValue }>

/** Panels whose enum data points are keys that run scenes. */
const sceneKeyCategories = ['SP00', 'SP04', 'SP09']
export const hasSceneKeys = (categoryCode: string) => sceneKeyCategories.includes(categoryCode)

export const sceneOfKey = (bindings: KeySceneBinding[], { dpId }: DeviceFeature) =>
  bindings.find(binding => binding.dpId === dpId && binding.sceneId)

/** A key without a scene can't be chosen. Conditions may also use the events that keys send by themselves. */
export function isSceneKeyDpDisabled(
  feature: DeviceFeature,
  categoryCode: string,
  bindings: KeySceneBinding[],
  pickType: PickType,
) {
  if (!hasSceneKeys(categoryCode) || feature.type === 'boolean') return false
  const isKeyEvent = feature.functionType === 'events' && (feature.eventId ?? 0) >= 10000
  return !(pickType === 1 && isKeyEvent) && !sceneOfKey(bindings, feature)
}

/** The feature that a condition is about. */
export const findFeature = (
  features: DeviceFeature[],
  { dpidKey, eventId }: { dpidKey?: number; eventId?: number },
  isEvent: boolean,
) =>
  features.find(feature =>
    feature.functionType === 'events'
      ? isEvent && feature.eventId === eventId
      : !isEvent && feature.dpId === dpidKey,
  )

type Rule = (chosen: ChosenValues) => boolean

const always: Rule = () => true
const never: Rule = () => false
const whenOn: Rule = chosen => chosen.get('properties_1')?.dpidValue === true
/** Only in these modes do temperature and fan follow the user. */
const whenInTemperedMode: Rule = chosen =>
  whenOn(chosen) && [1, 2].includes(Number(chosen.get('properties_4')?.dpidValue))

/** What must have been chosen before a data point may be, by category; the last rule is for all others. */
const dependencies: Record<string, [rules: Record<string, Rule>, others: Rule]> = {
  SP03: [{ properties_1: always, properties_26: always }, whenOn],
  SP05: [
    {
      properties_1: always,
      properties_4: whenOn,
      properties_20: whenOn,
      properties_2: whenInTemperedMode,
      properties_5: whenInTemperedMode,
    },
    never,
  ],
  SP06: [{ properties_1: always }, whenOn],
  SP07: [{ properties_1: always }, whenOn],
}

/** The actions chosen so far leave no room for this data point: an appliance that is off has no mode. */
export function isDpBlocked(showId: string, categoryCode: string, chosen: ChosenValues) {
  const [rules, others] = dependencies[categoryCode] ?? [{}, always]
  return !(rules[showId] ?? others)(chosen)
}

/** Without the choices that another one has made impossible. */
export const pruneChoices = <Chosen extends { dpidValue: DpValue }>(
  categoryCode: string,
  chosen: ReadonlyMap<string, Chosen>,
): ReadonlyMap<string, Chosen> =>
  new Map([...chosen].filter(([showId]) => !isDpBlocked(showId, categoryCode, chosen)))

/** Appliances that take their data points only in an order: power first. */
const actionOrderRanks: Record<string, Record<string, number>> = {
  SP03: { properties_1: 1, properties_2: 2, properties_24: 2, properties_26: 4 },
  SP05: { properties_1: 1, properties_4: 2, properties_2: 3, properties_5: 4, properties_20: 5 },
  SP06: { properties_1: 1, properties_27: 2, properties_16: 3 },
  SP07: { properties_1: 1, properties_16: 2, properties_2: 3, properties_41: 4 },
}

/** The chosen values in the order in which the device is to get them, with their rank; those without one come last. */
export function inWritingOrder<Chosen>(categoryCode: string, chosen: ReadonlyMap<string, Chosen>) {
  const ranks = actionOrderRanks[categoryCode]
  if (!ranks) return [...chosen.values()]
  return [...chosen]
    .map(([showId, choice]) => ({ ...choice, key: ranks[showId] }))
    .sort((one, other) => (one.key ?? Infinity) - (other.key ?? Infinity) || 0)
}
