import type { ListName, SceneRecord } from '@home/store/scene-types'
import { bodyOf, kindOf, typeOf } from '../items'

/** One-tap scene, automation, or a scene that every family has. */
export type SceneKind = 'batch' | 'auto' | 'default'

/** What can be added to each list, by the route key of its page. */
const sceneItemChoices: Record<ListName, { page: string; title: string }[]> = {
  triggerList: [
    { page: 'timing', title: '定时' },
    { page: 'equipment-status', title: '设备状态变化时' },
  ],
  actionList: [
    { page: 'equipment-list', title: '控制单个设备' },
    { page: 'scene-list', title: '选择已有智能场景' },
    { page: 'delay', title: '延时执行' },
  ],
}

/** A standard scene runs on its devices and does nothing else. Two times of day never hold together. */
export function choicesFor(list: ListName, scene: SceneRecord, isStandard: boolean) {
  const hasTime = scene.triggerList.some(item => typeOf(item) === 'timer')
  return sceneItemChoices[list].filter(({ page }) => {
    if (isStandard) return page === 'equipment-list'
    return !(page === 'timing' && scene.andStatus && hasTime)
  })
}

/** Where a scene runs. */
export const placeOf = ({ sendType }: SceneRecord) =>
  ({ zigbee: '标准场景', local: '本地场景' })[sendType ?? ''] ?? '云端场景'

/** What tells the gateway that holds a standard scene: one of its devices, or the gateway that removed ones had. */
export function holderOf({ actionList }: SceneRecord): { deviceId?: string; gatewayId?: string } {
  const written = actionList.map(bodyOf).filter(({ deviceId }) => deviceId)
  const deviceId = written.find(({ isActive }) => isActive !== 0)?.deviceId
  return deviceId ? { deviceId } : { gatewayId: written[0]?.gatewayId }
}

/** Why the scene can't be saved yet; nothing when it can. */
export function findProblem({ triggerList, actionList }: SceneRecord, kind: SceneKind) {
  const isDelay = actionList.map(({ actionType }) => actionType === 'delay')
  if (!actionList.length) return '请选择执行动作'
  if (kind === 'auto' && !triggerList.length) return '请选择执行条件'
  if (isDelay.length === 1 && isDelay[0]) return '执行动作不能只有延时'
  if (isDelay.at(-1)) return '最后一个执行动作不能是延时'
  if (isDelay.some((is, index) => is && isDelay[index + 1])) return '执行动作不能连续多个延时'
  return undefined
}

/** The record that is stored; what only the cloud knows of the scene stays out. */
export function toSavedScene(
  { id = '', name, andStatus, actionList, triggerList, backgroundUrl }: SceneRecord,
  { kind, spaceId, isStandard }: { kind: SceneKind; spaceId: string; isStandard: boolean },
): SceneRecord {
  const isAutomation = kind === 'auto'
  const [first] = triggerList
  const ownPicture = isAutomation && first && (kindOf(first)?.picture ?? backgroundUrl)
  return {
    id,
    sceneInfoId: id,
    backgroundUrl: ownPicture || 'common/yijianzhixing-icon@2x.png',
    spaceId,
    name,
    andStatus,
    sceneType: isAutomation ? 'automatic' : 'batch',
    actionList,
    triggerList,
    zigbeeOpenStatus: isStandard ? 1 : 0,
  }
}
