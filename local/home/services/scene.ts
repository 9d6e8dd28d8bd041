import { sceneItem } from '../records'
import type { Services } from '../service'

/** "/scene/…": scenes and automations. */
export const sceneServices: Services = {
  'GET /scene/v1/list': ({ world, values }) =>
    world.scenes.filter(({ spaceId }) => spaceId === values.spaceId).map(sceneItem),
}
