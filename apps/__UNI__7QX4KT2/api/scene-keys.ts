import { call, callList, ownToast } from './call'

/** The scene that a key of a wall panel runs. */
export interface KeySceneBinding {
  /** Absent as long as the key was never bound. */
  id?: string
  dpId: number
  /** Absent when the key runs no scene. */
  sceneId?: string
  sceneName?: string
  backgroundUrl?: string
}

export const getKeySceneBindings = callList<KeySceneBinding, { deviceId: string }>(
  'GET /device/v1/scene/key/list',
)

export const executeKeyScene = call<unknown, { deviceId: string; dpId: number }>(
  'POST /device/v1/scene/key/execute',
  ownToast,
)

type Key = { deviceId: string; dpId: number }

/** The binding of one key; nothing, or a record without `dpId`, for a key that has none. */
export const getKeySceneBinding = call<KeySceneBinding | undefined, Key>('GET /device/v1/scene/key/binding')

/** Without a scene it takes the scene from the key. */
type SavedBinding = Key & Pick<KeySceneBinding, 'id' | 'sceneId' | 'backgroundUrl'>
const saving = {
  POST: call<unknown, SavedBinding>('POST /device/v1/scene/key/binding', ownToast),
  PUT: call<unknown, SavedBinding>('PUT /device/v1/scene/key/binding', ownToast),
}

/** Stores the first scene of a key (POST), or another change of its binding (PUT). */
export const saveKeySceneBinding = (binding: SavedBinding, method: keyof typeof saving) =>
  saving[method](binding)

/** The one-tap scenes that a key of the device can run. */
export const getBindableScenes = callList<
  { id: string; name: string },
  { spaceId?: string; deviceId: string }
>('GET /scene/v1/scene/rule/bindable')

/** Whether a gateway's firmware lets keys run scenes without the cloud. */
export const checkStandardScenes = call<boolean, { deviceId: string }>(
  'GET /device/v1/gateway/standard/scene',
  ownToast,
)
