import type { SceneAction, SceneRefAction, SceneRecord } from '@home/store/scene-types'
import { makeItem } from '../scene/items'
import { scenePicture } from '../scene/scene-lists'

/** What an action says of the scene that it is about. */
const target = (scene: SceneRecord) => ({
  sceneId: scene.id!,
  sceneName: scene.name,
  imgUrl: scenePicture(scene),
})

const runs = (action: SceneAction, scene: SceneRecord) =>
  action.actionType === 'sceneExecute' && action.notifySceneExecuteAction.sceneId === scene.id

/** The scenes among these that the actions run. */
export const scenesRunBy = (actions: SceneAction[], scenes: SceneRecord[]) =>
  scenes.filter(scene => actions.some(action => runs(action, scene)))

/** The actions, changed so that of all these scenes they run exactly the chosen ones. New ones come last. */
export function withRunScenes(
  actions: SceneAction[],
  scenes: SceneRecord[],
  chosen: SceneRecord[],
): SceneAction[] {
  const rejected = scenes.filter(scene => !chosen.includes(scene))
  const kept = actions.filter(action => !rejected.some(scene => runs(action, scene)))
  const before = scenesRunBy(kept, chosen)
  const added = chosen
    .filter(scene => !before.includes(scene))
    .map(scene => makeItem('sceneExecute', { ...target(scene), state: 1, actionDescribe: '一键执行:执行' }))
  return [...kept, ...(added as SceneAction[])]
}

/** Enables (1) or disables (0) an automation. */
export const toStateAction = (scene: SceneRecord, state: number): SceneRefAction => ({
  ...target(scene),
  state,
  actionDescribe: `自动化:${state ? '执行' : '停用'}`,
})

/** Hours, minutes and seconds. */
export type Delay = [hours: number, minutes: number, seconds: number]

export const delayOf = (seconds: number): Delay => [
  Math.floor(seconds / 3600),
  Math.floor(seconds / 60) % 60,
  seconds % 60,
]

export const delayText = ([hours, minutes, seconds]: Delay) =>
  `延时:${hours ? `${hours}时` : ''}${minutes}分${seconds}秒`
