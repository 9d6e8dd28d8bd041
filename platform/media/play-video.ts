import { placePopup } from '../ask'
import VideoPlayer from './video-player.vue'

/** Plays a video over the whole screen, turned by `direction` degrees, until the user closes it. */
export function playVideo(address: string, direction = 0) {
  placePopup(VideoPlayer, player => player.open(), { address, direction })
}
