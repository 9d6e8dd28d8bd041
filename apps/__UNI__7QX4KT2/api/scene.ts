import type { SceneAction, SceneRecord, SceneTrigger } from '../store/scene-types'
import { withTextIds } from './text-ids'
import { call, callList, dataOf, ownToast } from './call'

const requestSceneList = callList<SceneRecord, { spaceId: string; isActive?: 0 | 1 }>('GET /scene/v1/list', {
  keepsIds: true,
})

/** The scenes of a family, or only the valid (1) or invalid (0) ones; nothing when they can't be had. */
export async function getSceneList(spaceId: string, isActive?: 0 | 1) {
  const scenes = await dataOf(requestSceneList({ spaceId, isActive }))
  return scenes?.map(scene => withTextIds({ ...scene, toldId: scene.id }))
}

type ById = { id: string }

export const getScene = call<SceneRecord, ById>('GET /scene/v1/scene/rule/by/:id')

/** What a scene that every family has does at first. */
export const getDefaultActions = callList<SceneAction, ById>('GET /scene/v1/scene/rule/default/scene/:id')

/** Whether the scene is distributed to its devices when it is saved. */
export const checkDistributed = call<{ isZigbee: boolean }, SceneRecord>(
  'POST /scene/v1/scene/rule/is/zigbee',
  ownToast,
)

/** A scene on its way to the cloud; `isRepeated` when its distribution has failed and begins anew. */
type SavedScene = SceneRecord & { isRepeated?: boolean }

const saving = {
  /** Gives the new scene's id. */
  POST: call<string, SavedScene>('POST /scene/v1/scene/rule/save', ownToast),
  PUT: call<string, SavedScene>('PUT /scene/v1/scene/rule/save', ownToast),
}
export type SaveMethod = keyof typeof saving

/** Stores a new scene (POST) or a changed one (PUT). */
export const saveSceneRule = (scene: SceneRecord, method: SaveMethod, isRepeated = false) =>
  saving[method]({ ...scene, ...(isRepeated && { isRepeated }) })

/** How far a scene has come to its devices: `addResultCode` -1 on its way, 1 done, any other failed. */
export interface ZigbeeProgressAnswer {
  addResultCode: number
  successList?: DistributedPoints[]
  failedList?: DistributedPoints[]
}
interface DistributedPoints {
  did: string
  /** Data point ids, in lists of any depth. */
  dpids?: unknown[]
  result?: boolean
}

export const getDistributionProgress = call<ZigbeeProgressAnswer, { screenId: string }>(
  'GET /scene/v1/scene/rule/get/zigbee/progress',
  ownToast,
)

export const executeScene = call<unknown, ById>('GET /scene/v1/scene/rule/execute/:id', ownToast)

/** Enables (1) or disables (0) an automation. */
export const setSceneState = call<unknown, { sceneId: string; state: 0 | 1 }>(
  'POST /scene/v1/scene/rule/state',
  ownToast,
)

export const deleteScene = call<unknown, ById>('DELETE /scene/v1/scene/rule/:id', ownToast)

export const deleteScenes = call<unknown, { idList: string[] }>(
  'DELETE /scene/v1/scene/rule/delete/by/ids',
  ownToast,
)

export interface SceneExecuteLogEntry {
  sceneName: string
  /** "success", or why not. */
  executeState: string
  createTime: string | number
}

export const getSceneLog = callList<SceneExecuteLogEntry, { spaceId: string }>(
  'GET /scene/v1/scene/execute/log/by/:spaceId',
)

/** The scenes and automations that use a device. */
export const getDeviceLinkedScenes = callList<SceneRecord, { deviceId: string }>(
  'GET /scene/v1/scene/rule/linked/by/:deviceId',
)

/** What a device can start an automation with, as ready conditions. */
export const getDeviceConditions = callList<SceneTrigger, { deviceId: string }>(
  'GET /scene/v1/scene/rule/condition/by/:deviceId',
  ownToast,
)
