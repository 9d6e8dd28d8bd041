import { liveScene } from '../services/camera'

interface Picture {
  scene(): string
  /** Words over the picture. */
  caption?(): string
  /** The place has been taken off its page. */
  gone?(): void
}

const captionStyle =
  'position: absolute; top: 2px; left: 6px; color: #fff; font: 11px monospace; text-shadow: 0 0 3px #000'

/** Fills a place with a moving picture, for as long as that stands on the page. */
export function showScene(place: HTMLElement, { scene, caption, gone }: Picture) {
  const { canvas, stop } = liveScene(scene)
  canvas.style.cssText = 'display: block; width: 100%; height: 100%; object-fit: cover'
  const words = document.createElement('div')
  words.style.cssText = captionStyle
  place.replaceChildren(canvas, words)
  const write = () => (words.textContent = caption?.() ?? '')
  write()
  const timer = setInterval(() => {
    write()
    if (canvas.isConnected) return
    stop()
    clearInterval(timer)
    gone?.()
  }, 250)
}
