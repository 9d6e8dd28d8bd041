import type { KeySceneBinding } from '@home/api/scene-keys'
import { deviceOf } from '../records'
import { runScene } from '../scenes'
import type { HomeWorld } from '../world'
import { Refusal, type Services } from './service'

/** What a key runs and shows; nothing for a key that was never bound. */
function bindingOf(world: HomeWorld, deviceId: string, dpId: number): KeySceneBinding | undefined {
  const sceneId = world.keyScenes[deviceId]?.[dpId]
  const own = world.keyPictures[deviceId]?.[dpId]
  if (!sceneId && !own) return undefined
  const scene = world.scene(sceneId ?? '')
  const backgroundUrl = own ?? (scene && `/static/app/${scene.backgroundUrl}`)
  return { id: `${deviceId}-${dpId}`, dpId, sceneId, sceneName: scene?.name, backgroundUrl }
}

type Saved = KeySceneBinding & { deviceId: string }

function save(world: HomeWorld, { deviceId, dpId, sceneId, backgroundUrl }: Saved) {
  const scenes = (world.keyScenes[deviceId] ??= {})
  if (sceneId) scenes[dpId] = sceneId
  else delete scenes[dpId]
  if (backgroundUrl) (world.keyPictures[deviceId] ??= {})[dpId] = backgroundUrl
}

/** The keys of wall panels that run scenes. */
export const sceneKeyServices: Services = {
  'GET /device/v1/scene/key/list': ({ world, values: { deviceId } }) =>
    Object.keys({ ...world.keyScenes[deviceId], ...world.keyPictures[deviceId] }).map(dpId =>
      bindingOf(world, deviceId, Number(dpId)),
    ),

  'GET /device/v1/scene/key/binding': ({ world, values: { deviceId, dpId } }) =>
    bindingOf(world, deviceId, Number(dpId)),

  'POST /device/v1/scene/key/binding': ({ world, values }) => save(world, values),
  'PUT /device/v1/scene/key/binding': ({ world, values }) => save(world, values),

  'POST /device/v1/scene/key/execute'({ world, values: { deviceId, dpId } }) {
    const scene = world.scene(world.keyScenes[deviceId]?.[dpId] ?? '')
    if (!scene) throw new Refusal('该按键未绑定场景')
    runScene(world, scene)
  },

  'GET /scene/v1/scene/rule/bindable': ({ world, values: { spaceId } }) =>
    world.scenes
      .filter(scene => scene.spaceId === spaceId && scene.sceneType === 'batch')
      .map(({ id, name }) => ({ id, name })),

  /** Only gateways without waiting firmware can. */
  'GET /device/v1/gateway/standard/scene': ({ world, values }) =>
    !world.updatable.has(deviceOf(world, values.deviceId).deviceId),
}
