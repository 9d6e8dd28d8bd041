import { cardInUse, initialiseCard } from '@home/pages/more-detail/camera-settings'
import type { HomeWorld } from '../world'

const cardTime = 90_000

/** A camera's storage card can be used again some time after it was told to initialise it. */
export function startCameras(world: HomeWorld) {
  world.on('report', ({ device, params }) => {
    const card = device.points.find(({ property }) => property === 'storage_medium_init')
    if (card && params[card.dpid] === initialiseCard)
      world.later(cardTime, () => world.change(device, { [card.dpid]: cardInUse }))
  })
}
