import type { GroupControlScene } from '@home/api/group-control'
import { picture } from '@home/config/environment'
import type { SceneRecord } from '@home/store/scene-types'

const isValid = ({ isActive }: { isActive?: number }) => isActive !== 0

/** The scenes of a family in the sections of the scene tab, and how many don't work any more. */
export function sectionsOf(scenes: SceneRecord[], groups: GroupControlScene[]) {
  const ofType = (type: SceneRecord['sceneType']) => scenes.filter(({ sceneType }) => sceneType === type)
  const [batch, automatic] = [ofType('batch'), ofType('automatic')]
  const countInvalid = (list: { isActive?: number }[]) => list.length - list.filter(isValid).length
  return {
    batch: batch.filter(isValid),
    automatic: automatic.filter(isValid),
    groups: groups.filter(isValid),
    defaults: ofType('default'),
    invalidText: [
      [countInvalid(batch), '个批量控制场景失效，'],
      [countInvalid(automatic), '个自动化场景失效。'],
      [countInvalid(groups), '个组控失效。'],
    ]
      .filter(([count]) => count)
      .map(([count, text]) => `${count}${text}`)
      .join(''),
  }
}

export const scenePicture = ({ backgroundUrl }: Pick<SceneRecord, 'backgroundUrl'>) =>
  picture(backgroundUrl || 'common/none-icon@2x.png')

/** A kind that this version doesn't know looks like a switch. */
export const groupPicture = ({ groupType }: Pick<GroupControlScene, 'groupType'>) =>
  picture(`common/group-${['light', 'curtain'].includes(groupType) ? groupType : 'switch'}.png`)
