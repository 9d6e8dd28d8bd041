import type { SceneAction, ListName, SceneRecord, SceneTrigger } from '@home/store/scene-types'

export type SceneItem = SceneTrigger | SceneAction
export type ItemType = SceneTrigger['triggerType'] | SceneAction['actionType']

interface ItemKind {
  list: ListName
  /** The field of the item that holds its body. */
  body: string
  /** Route key of the page that makes and edits it. */
  page: string
  /** Its row's title; without one that is the name of the device or scene. */
  title?: string
  /** The picture of an automation that begins with it. */
  picture?: string
}

const deviceState = {
  list: 'triggerList',
  page: 'equipment-status',
  picture: 'common/shebeizhuangtai-icon@2x.png',
} as const

/** Every kind of condition and action that this version knows. */
const itemKinds: Record<ItemType, ItemKind> = {
  timer: {
    list: 'triggerList',
    body: 'timeTrigger',
    page: 'timing',
    title: '定时',
    picture: 'common/dingshi-icon@2x.png',
  },
  weather: {
    list: 'triggerList',
    body: 'weatherCondition',
    page: 'environment',
    title: '室外环境变化时',
    picture: 'common/shiwaihuanjing-icon@2x.png',
  },
  deviceEvent: { ...deviceState, body: 'deviceEventTrigger' },
  deviceProperty: { ...deviceState, body: 'devicePropertyCondition' },
  deviceWrite: { list: 'actionList', body: 'deviceWriteAction', page: 'equipment-list' },
  sceneExecute: { list: 'actionList', body: 'notifySceneExecuteAction', page: 'scene-list' },
  scene: { list: 'actionList', body: 'notifySceneStateAction', page: 'scene-list' },
  delay: { list: 'actionList', body: 'delayAction', page: 'delay', title: '延时' },
}

export const mostItems: Record<ListName, number> = { triggerList: 30, actionList: 150 }

export const typeOf = (item: SceneItem): ItemType =>
  'triggerType' in item ? item.triggerType : item.actionType

/** Nothing for a kind that this version doesn't know: such an item stays as it came, until the user deletes it. */
export const kindOf = (item: SceneItem): ItemKind | undefined => itemKinds[typeOf(item)]

type KeysOf<Item> = Item extends unknown ? Exclude<keyof Item, 'triggerType' | 'actionType'> : never
type BodyIn<Item> = Item extends unknown ? Item[KeysOf<Item> & keyof Item] : never

/** What an item of a kind says: `Body<'delay'>`. */
export type Body<Type extends ItemType> = BodyIn<
  Extract<SceneItem, { triggerType: Type } | { actionType: Type }>
>

type Overlay<Union> = (Union extends unknown ? (part: Partial<Union>) => void : never) extends (
  part: infer Whole,
) => void
  ? Whole
  : never

/** What an item says, whatever its kind: each kind has some of the fields. */
export function bodyOf(item: SceneItem) {
  const fields: Record<string, unknown> = { ...item }
  const kind = kindOf(item)
  const body = kind ? fields[kind.body] : Object.values(fields).find(value => typeof value === 'object')
  return (body ?? {}) as Overlay<Body<ItemType>>
}

export function makeItem<Type extends ItemType>(type: Type, body: Body<Type>) {
  const kind = itemKinds[type]
  return {
    [kind.list === 'triggerList' ? 'triggerType' : 'actionType']: type,
    [kind.body]: body,
  } as unknown as SceneItem
}

/** The scene with items added at the end of their list, or with one in place of that at `index`. */
export function withItems(
  scene: SceneRecord,
  list: ListName,
  items: SceneItem[],
  index?: number,
): SceneRecord {
  const next: SceneItem[] = [...scene[list]]
  next.splice(index ?? next.length, index === undefined ? 0 : 1, ...items)
  return { ...scene, [list]: next }
}
