import { bodyOf } from '@home/pages/scene/items'
import type { ZigbeeProgressAnswer } from '@home/api/scene'
import type { SceneRecord } from '@home/store/scene-types'
import { sceneRecord } from '../records'
import { deviceTrigger } from '../tables/scene-seed'
import { runScene } from '../scenes'
import { zonedTime } from '../wire'
import type { HomeWorld, Scene } from '../world'
import { found, type Services } from './service'

const sceneOf = (world: HomeWorld, id: string) => found(world.scene(id), '场景')

function removeScenes(world: HomeWorld, ids: string[]) {
  world.scenes = world.scenes.filter(({ id }) => !ids.includes(id))
}

/** How often the application has asked for a scene's way to its devices, since it was saved. */
const questions = new WeakMap<Scene, number>()

/**
 * A scene reaches its devices between the first question and the second. One that is offline fails it; with its
 * gateway offline nothing is ever heard.
 */
function progress(world: HomeWorld, scene: Scene): ZigbeeProgressAnswer {
  const asked = (questions.get(scene) ?? 0) + 1
  questions.set(scene, asked)
  const written = scene.actionList.flatMap(action => {
    const { deviceId = '', dpidKey } = bodyOf(action)
    const device = world.device(deviceId)
    return device
      ? [{ device, points: { did: deviceId, dpids: [[dpidKey]], result: device.state === 'online' } }]
      : []
  })
  const isSilent = written.some(
    ({ device }) => device.gatewayId && world.device(device.gatewayId)?.state === 'offline',
  )
  if (isSilent) return { addResultCode: -1 }
  const points = written.map(entry => entry.points)
  if (asked === 1)
    return { addResultCode: -1, successList: points.filter(({ result }) => result).slice(0, 1) }
  return {
    addResultCode: points.every(({ result }) => result) ? 1 : 2,
    successList: points.filter(({ result }) => result),
    failedList: points.filter(({ result }) => !result),
  }
}

function store(
  world: HomeWorld,
  { isRepeated: _isRepeated, ...values }: SceneRecord & { isRepeated?: boolean },
) {
  const known = values.id ? sceneOf(world, values.id) : undefined
  // A scene that every family has stays as it is; the user gets one of his own.
  const isNew = !known || known.sceneType === 'default'
  const id = isNew ? world.newSceneId() : known.id
  const scene: Scene = {
    ...values,
    id,
    sceneInfoId: id,
    state: known?.state ?? 1,
    triggerList: values.triggerList ?? [],
    actionList: values.actionList ?? [],
  }
  if (isNew) world.scenes.push(scene)
  else world.scenes[world.scenes.indexOf(known)] = scene
  world.emit('scenes')
  return id
}

/** "/scene/…": scenes and automations. */
export const sceneServices: Services = {
  'GET /scene/v1/list': ({ world, values: { spaceId, isActive } }) =>
    world.scenes
      .filter(scene => scene.spaceId === spaceId)
      .map(scene => sceneRecord(world, scene))
      .filter(scene => !isActive || scene.isActive === Number(isActive)),

  'GET /scene/v1/scene/rule/by/:id': ({ world, values }) => sceneRecord(world, sceneOf(world, values.id)),

  'GET /scene/v1/scene/rule/default/scene/:id': ({ world, values }) =>
    sceneRecord(world, sceneOf(world, values.id)).actionList,

  'POST /scene/v1/scene/rule/is/zigbee': ({ values }) => ({ isZigbee: values.zigbeeOpenStatus === 1 }),

  'POST /scene/v1/scene/rule/save': ({ world, body }) => store(world, body),
  'PUT /scene/v1/scene/rule/save': ({ world, body }) => store(world, body),

  'GET /scene/v1/scene/rule/get/zigbee/progress': ({ world, values }) =>
    progress(world, sceneOf(world, values.screenId)),

  'GET /scene/v1/scene/rule/execute/:id'({ world, values }) {
    runScene(world, sceneOf(world, values.id))
  },

  'POST /scene/v1/scene/rule/state'({ world, values: { sceneId, state } }) {
    sceneOf(world, sceneId).state = state
  },

  'DELETE /scene/v1/scene/rule/delete/by/ids'({ world, values }) {
    removeScenes(world, values.idList ?? [])
  },

  'DELETE /scene/v1/scene/rule/:id'({ world, values }) {
    removeScenes(world, [sceneOf(world, values.id).id])
  },

  'GET /scene/v1/scene/execute/log/by/:spaceId': ({ world, values }) =>
    world.sceneRuns
      .filter(({ spaceId }) => spaceId === values.spaceId)
      .map(({ sceneName, executeState, createTime }) => ({
        sceneName,
        executeState,
        createTime: zonedTime(createTime),
      })),

  'GET /scene/v1/scene/rule/linked/by/:deviceId': ({ world, values: { deviceId } }) =>
    world.scenes
      .filter(
        ({ sceneType, triggerList, actionList }) =>
          sceneType !== 'default' &&
          [...triggerList, ...actionList].some(item => bodyOf(item).deviceId === deviceId),
      )
      .map(scene => {
        const { id, name, backgroundUrl, state, isActive } = sceneRecord(world, scene)
        return { id, name, backgroundUrl, state, isActive }
      }),

  /** A device starts automations by its switches and states. */
  'GET /scene/v1/scene/rule/condition/by/:deviceId'({ world, values }) {
    const device = found(world.device(values.deviceId), '设备')
    return device.points
      .filter(({ value }) => typeof value === 'boolean')
      .map(({ dpid }) => deviceTrigger(device, dpid, true))
  },
}
