import type { SceneAction, TermType, SceneTrigger } from '@home/store/scene-types'
import { bodyOf, typeOf, type ItemType, type SceneItem } from '@home/pages/scene/items'
import type { Device, HomeWorld, Scene, SceneRun } from './world'

/** Which condition values make the three comparisons true. Devices report switches as numbers, too. */
const compare: Record<TermType, (value: number, limit: number) => boolean> = {
  lt: (value, limit) => value < limit,
  eq: (value, limit) => value === limit,
  gt: (value, limit) => value > limit,
}

const twoDigits = (value: number) => String(value).padStart(2, '0')

function isTrue(world: HomeWorld, trigger: SceneTrigger, now = new Date()): boolean {
  if (trigger.triggerType === 'timer') {
    const { when, onceTime } = trigger.timeTrigger
    const isDay = !when?.length || when.includes(now.getDay() || 7)
    return isDay && onceTime.startsWith(`${twoDigits(now.getHours())}:${twoDigits(now.getMinutes())}`)
  }
  if (trigger.triggerType === 'weather') {
    const { weatherKey, weatherValue, termType } = trigger.weatherCondition
    if (weatherKey === 'pm') return world.weather.pm === weatherValue
    return compare[termType](world.weather[weatherKey], Number(weatherValue))
  }
  const { deviceId = '', dpidKey, dpidValue, termType = 'eq' } = bodyOf(trigger)
  const value = world.device(deviceId)?.points.find(({ dpid }) => dpid === Number(dpidKey))?.value
  if (value === undefined) return false
  return value === dpidValue || compare[termType](Number(value), Number(dpidValue))
}

/** The devices that a scene writes to, of those that still exist. */
const writtenDevices = (world: HomeWorld, { actionList }: Pick<Scene, 'actionList'>) =>
  actionList.flatMap(action => world.device(bodyOf(action).deviceId ?? '') ?? [])

/** Why an item no longer works; nothing as long as it does. */
export function whyInvalid(world: HomeWorld, item: SceneItem) {
  const { deviceId, sceneId } = bodyOf(item)
  if (deviceId && !world.device(deviceId)) return '设备已移除'
  return sceneId && !world.scene(sceneId) ? '场景已删除' : undefined
}

function carryOut(world: HomeWorld, action: SceneAction, by: SceneRun['by']) {
  const { deviceId, dpidKey, dpidValue, sceneId, state } = bodyOf(action)
  const device = deviceId && world.device(deviceId)
  const scene = sceneId && world.scene(sceneId)
  if (device) world.command(device, { [dpidKey!]: dpidValue! })
  else if (scene && action.actionType === 'scene') scene.state = state
  else if (scene) runScene(world, scene, by)
}

/** Gateways and wall screens know a scene by its id as the cloud tells it: a number, and no text. */
export const toldScene = (world: HomeWorld, id: unknown) =>
  world.scenes.find(scene => Number(scene.id) === id)

/** Carries out a scene's actions in their order, with its delays, and notes the run. */
export function runScene(world: HomeWorld, scene: Scene, by: SceneRun['by'] = 'cloud') {
  const isWhole =
    scene.actionList.every(action => !whyInvalid(world, action)) &&
    writtenDevices(world, scene).every(({ state }) => state === 'online')
  world.sceneRuns.unshift({
    spaceId: scene.spaceId,
    sceneId: scene.id,
    sceneName: scene.name,
    executeState: isWhole ? 'success' : 'fail',
    createTime: Date.now(),
    by,
  })
  let wait = 0
  for (const action of scene.actionList) {
    if (action.actionType === 'delay') wait += action.delayAction.delaySeconds * 1000
    else if (wait) world.later(wait, () => carryOut(world, action, by))
    else carryOut(world, action, by)
  }
}

const clockTick = 15_000

/** Runs each automation when one of its conditions comes true. */
export function startAutomations(world: HomeWorld) {
  const before = new WeakMap<SceneTrigger[], boolean[]>()

  function check(scene: Scene) {
    const known = before.get(scene.triggerList)
    const now = scene.triggerList.map(trigger => isTrue(world, trigger))
    before.set(scene.triggerList, now)
    const hasBegun = known && now.some((isNow, index) => isNow && !known[index])
    if (!hasBegun || !scene.state || (scene.andStatus && !now.every(Boolean))) return
    runScene(world, scene)
    const timers = scene.triggerList.flatMap(trigger =>
      'timeTrigger' in trigger ? [trigger.timeTrigger] : [],
    )
    if (timers.length && timers.every(({ when }) => !when?.length)) scene.state = 0
  }

  function checkAll() {
    world.scenes.filter(({ sceneType }) => sceneType === 'automatic').forEach(check)
  }
  function tick() {
    checkAll()
    world.later(clockTick, tick)
  }
  world.on('report', checkAll)
  world.on('scenes', checkAll)
  tick()
}

const gatewayKinds: ItemType[] = ['deviceWrite', 'delay', 'deviceProperty', 'deviceEvent', 'timer']

/** The gateway that can run a scene alone, for it reaches all of the scene's devices. */
export function ownGateway(world: HomeWorld, { triggerList, actionList }: Scene): Device | undefined {
  const items = [...triggerList, ...actionList]
  const gateways = new Set(
    items.flatMap(item => {
      const { deviceId } = bodyOf(item)
      return deviceId ? [world.device(deviceId)?.gatewayId] : []
    }),
  )
  const [gatewayId] = gateways
  const isAlone = gateways.size === 1 && items.every(item => gatewayKinds.includes(typeOf(item)))
  return isAlone && gatewayId ? world.device(gatewayId) : undefined
}
