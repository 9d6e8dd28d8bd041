import type { KeySceneBinding } from '@home/api/scene-keys'
import type { DataPoint } from '@home/store/types'

/** A key with the scene that it runs. */
export type SceneKey = DataPoint & { sceneName: string; backgroundUrl: string }

export const withScenes = (keys: DataPoint[], bindings: KeySceneBinding[]): SceneKey[] =>
  keys.map(key => {
    const binding = bindings.find(({ dpId }) => Number(dpId) === Number(key.dpid))
    return { ...key, sceneName: binding?.sceneName ?? '', backgroundUrl: binding?.backgroundUrl ?? '' }
  })

/** The keys of a multifunction panel that work as switches, as they all do at first, or those that run scenes. */
export function keysInMode(points: DataPoint[], mode: 'switch' | 'scene'): DataPoint[] {
  const [value, partner] = mode === 'switch' ? ([0, 'switchDpId'] as const) : ([1, 'sceneDpId'] as const)
  const dpids = points
    .filter(point => point.property?.includes('mode') && Number(point.value ?? 0) === value)
    .map(point => Number(point.extra?.[partner]))
  return points.filter(point => dpids.includes(Number(point.dpid)))
}
