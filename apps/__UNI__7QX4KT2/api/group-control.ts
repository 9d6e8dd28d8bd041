import { call, callList, dataOf, ownToast } from './call'

/** The kinds of a group control; the empty text while it has no member. */
export type GroupType = '' | 'switch' | 'light' | 'curtain'

/** One data point that a member adds to a run. */
export interface GroupControlProperty {
  dpidKey: number
  propertiesName: string
  /** The user's own label. */
  dpidName?: string
}

/** A channel of one device; `deviceId` and `dpKey` together tell it from the others. */
export interface GroupControlAction {
  deviceId: string
  deviceName: string
  categoryCode: string
  pictureUrl?: string
  desc?: string
  dpKey: number
  properties: GroupControlProperty[]
  /** Set by the cloud when the member no longer works. */
  inactiveReason?: string
}

/** What a run sets; the cloud keeps the last value of each. */
export interface GroupControlLastStatus {
  switchOpenStatus: boolean
  lightingOpenStatus: boolean
  /** Percent. */
  lightingBrightness: number
  /** 0 to 1000. */
  lightingColor: number
  /** Percent open. */
  curtainPercentage: number
  /** 0 open, 1 stop, 2 close. */
  curtainOpenedStatus: number
}

/** Channels of one kind, from several devices, that are switched, dimmed or moved together. */
export interface GroupControlScene {
  id?: string
  spaceId: string
  groupName: string
  groupType: GroupType
  groupActions: GroupControlAction[]
  /** A text in a group that has never run. */
  lastStatus?: Partial<GroupControlLastStatus> | string
  isActive?: number
  inactiveReason?: string
}

export interface GroupControlSceneRun {
  id: string
  type: keyof GroupControlLastStatus
  deviceList: { deviceId: string; keyId: number }[]
  keyValue: boolean | number
}

const requestList = callList<GroupControlScene, { spaceId: string }>(
  'GET /scene/v1/group/control/scene/list',
  { row: { groupActions: [{ properties: [] }] } },
)

/** The group controls of a family; nothing when they can't be had. */
export const getGroupControlList = (spaceId: string) => dataOf(requestList({ spaceId }))

export const runGroupControl = call<unknown, GroupControlSceneRun>(
  'POST /scene/v1/group/control/scene/run',
  ownToast,
)

/** The devices that a group control of a kind can have. */
export const getGroupControlDevices = callList<
  { deviceId: string; deviceName: string; pictureUrl?: string },
  { spaceId?: string; groupType: string }
>('GET /scene/v1/group/control/scene/device/list')

export const addGroupControl = call<unknown, GroupControlScene>(
  'POST /scene/v1/group/control/scene/add',
  ownToast,
)

export const updateGroupControl = call<unknown, GroupControlScene>(
  'PUT /scene/v1/group/control/scene/update',
  ownToast,
)

export const deleteGroupControl = call<unknown, { id: string }>(
  'DELETE /scene/v1/group/control/scene/delete?id=:id',
  ownToast,
)
