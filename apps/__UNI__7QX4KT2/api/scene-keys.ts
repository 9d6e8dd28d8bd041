import { call } from './call'

/** The scene that a key of a wall panel runs. */
export interface KeySceneBinding {
  dpId: number
  /** Absent when the key runs no scene. */
  sceneId?: string
  sceneName?: string
  backgroundUrl?: string
}

export const getKeySceneBindings = call<KeySceneBinding[], { deviceId: string }>(
  'GET',
  '/device/v1/scene/key/list',
)

export const executeKeyScene = call<unknown, { deviceId: string; dpId: number }>(
  'POST',
  '/device/v1/scene/key/execute',
  { isShowErrorNo: true },
)
