import type { SceneRecord } from '../store/scene-types'
import { call, dataOf } from './call'

const requestSceneList = call<SceneRecord[], { spaceId: string }>('GET', '/scene/v1/list')

/** The scenes of a family; nothing when they can't be had. */
export const getSceneList = (spaceId: string) => dataOf(requestSceneList({ spaceId }))
