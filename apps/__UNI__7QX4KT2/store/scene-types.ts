import type { DpValue } from './types'

/** What every condition and action carries for its row in the editor. */
interface Item {
  /** Full address of its picture. */
  imgUrl?: string
  /** Set by the cloud: 0 = no longer valid, and why. */
  isActive?: number
  inactiveReason?: string
}

export interface TimeTrigger extends Item {
  timeTriggerType: 'week'
  /** 1 Monday to 7 Sunday, ascending; empty = once. */
  when: number[]
  /** "HH:mm:00". */
  onceTime: string
  conditionDescribe: string
}

export interface WeatherCondition extends Item {
  weatherKey: 'temperature' | 'humidity' | 'pm'
  weatherValue: number | string
  termType: TermType
  conditionDescribe: string
  provinceName?: string
  provinceCode?: string
  cityName?: string
  cityCode: string
}

export type TermType = 'lt' | 'eq' | 'gt'

/** A data point of a device and its value, as both conditions and actions hold them. */
interface DeviceValue extends Item {
  deviceId: string
  deviceName: string
  productId: string
  productName?: string
  dpidKey: number
  /** In the device's own units. */
  dpidValue: DpValue
  termType: TermType
  propertiesType?: string
  propertiesName?: string
  specialMsg?: string
  functionType?: string
}

export interface DeviceCondition extends DeviceValue {
  propertiesValue?: DpValue
  eventId?: number
  conditionDescribe: string
}

export interface DeviceWriteAction extends DeviceValue {
  gatewayId?: string
  gatewayProductId?: string
  actionDescribe: string
  /** How the picker showed the value when the action was made. Other clients read it; its value may be an old one. */
  ui?: unknown
  /** Rank of the data point among a device's actions, for products where the order matters. */
  key?: number
}

/** Runs a one-tap scene, or enables (1) or disables (0) an automation. */
export interface SceneRefAction extends Item {
  sceneId: string
  sceneName: string
  state: number
  actionDescribe: string
}

export interface DelayAction extends Item {
  delaySeconds: number
  actionDescribe: string
}

/** A condition: its kind, and one body under the kind's key. */
export type SceneTrigger =
  | { triggerType: 'timer'; timeTrigger: TimeTrigger }
  | { triggerType: 'weather'; weatherCondition: WeatherCondition }
  | { triggerType: 'deviceEvent'; deviceEventTrigger: DeviceCondition }
  | { triggerType: 'deviceProperty'; devicePropertyCondition: DeviceCondition }

export type SceneAction =
  | { actionType: 'deviceWrite'; deviceWriteAction: DeviceWriteAction }
  | { actionType: 'sceneExecute'; notifySceneExecuteAction: SceneRefAction }
  | { actionType: 'scene'; notifySceneStateAction: SceneRefAction }
  | { actionType: 'delay'; delayAction: DelayAction }

/** The two lists of a scene: its conditions, and what it does. */
export type ListName = 'triggerList' | 'actionList'

/** A one-tap scene, an automation, or a scene that every family has. */
export interface SceneRecord {
  /** Absent or empty in a scene that was never saved. */
  id?: string
  /** The id as the cloud told it, a number or a text: gateways and wall screens may know the scene by no other. */
  toldId?: string | number
  /** The same as `id`. */
  sceneInfoId: string
  spaceId: string
  name: string
  /** Path of its picture below the picture base. */
  backgroundUrl: string
  sceneType: '' | 'batch' | 'automatic' | 'default'
  /** All conditions must hold, not just one. */
  andStatus: boolean
  triggerList: SceneTrigger[]
  actionList: SceneAction[]
  /** An automation is enabled (1) or not (0). */
  state?: number
  isActive?: number
  inactiveReason?: string
  /** Where it runs: 'zigbee' on its devices, 'local' on the gateway `gatewayUuid`, else in the cloud. */
  sendType?: string
  gatewayUuid?: string
  zigbeeOpenStatus?: number
}
