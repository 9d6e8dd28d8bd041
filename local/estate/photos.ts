/*
 * Draws simple SVG scenes that stand in for photos. A record gets its path from photo, and
 * drawPhoto later turns such a path, without the leading "/files/", back into a scene and builds
 * the picture from its icon and colours. Both directions use place, so the two forms of the path
 * cannot drift apart.
 */
import { drawSvg } from '../../scripts/pictures'
import type { StoredFile } from '../send-file'

/** Scene → its icon, and the colours of wall, floor and icon. */
const scenes: Record<string, [icon: string, wall: string, floor: string, colour: string]> = {
  tap: ['droplet', '#dfe9ee', '#b9c8cf', '#3f86b5'],
  pipe: ['droplets', '#e4e2dc', '#bdb8ab', '#4a7f9c'],
  lamp: ['bulb-off', '#5b5f6b', '#43464f', '#f0c460'],
  socket: ['plug', '#f0ebe0', '#cfc5b2', '#8a6d46'],
  door: ['lock', '#e7dccd', '#b79f81', '#6b4f31'],
  window: ['window', '#d6e6f2', '#a8bfce', '#45667c'],
  gate: ['barrier-block', '#d9dde0', '#8f979c', '#cf5b3f'],
  rubbish: ['trash', '#dde6d5', '#a9b59b', '#5c6f49'],
  tree: ['trees', '#dcefdc', '#9fbf95', '#3f7a45'],
  lift: ['elevator', '#e3e5e9', '#b3b8c2', '#4e5a70'],
  pump: ['engine', '#dfe3e6', '#a8b0b6', '#3d6478'],
  cabinet: ['bolt', '#e9e6dd', '#b5b0a2', '#c08a1e'],
  alarm: ['flame', '#f0e1dc', '#c4a79e', '#c2452d'],
  face: ['user', '#e6ecf5', '#c5d0e2', '#8d6a55'],
  repaired: ['tool', '#dfeee8', '#a7c4b8', '#2f7d62'],
}

const place = (scene: string) => `photos/${scene}.svg`

/** Path of a photo as an order's record holds it. */
export function photo(scene: string) {
  // Fails while the record is being made, instead of leaving a path in it that drawPhoto could not
  // draw.
  if (!scenes[scene]) throw new Error(`There is no photo of "${scene}"`)
  // "tap" gives /files/photos/tap.svg, for which drawPhoto expects photos/tap.svg.
  return `/files/${place(scene)}`
}

/** A simple drawn scene in place of a photo. */
export function drawPhoto(path: string): StoredFile | undefined {
  // Whole paths are compared, so anything but the exact path of a listed scene gives undefined.
  const scene = Object.entries(scenes).find(([name]) => place(name) === path)?.[1]
  if (!scene) return
  const [icon, wall, floor, colour] = scene
  // Places the icon by adding a position to its own svg tag: (800 - 340) / 2 = 230 centres a width
  // of 340. This needs the drawn text to contain "<svg "; otherwise it stays unchanged and the
  // icon lands in the top left corner.
  const shape = drawSvg([icon, colour, undefined, 340]).replace('<svg ', '<svg x="230" y="110" ')
  // Later shapes cover earlier ones, so the order counts: wall, floor from 430 down to 600, light,
  // shadow, and the icon on top.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="800" height="600" viewBox="0 0 800 600">
    <defs><radialGradient id="light" cx=".5" cy=".35" r=".8">
      <stop stop-color="#fff" stop-opacity=".75"/><stop offset="1" stop-color="#000" stop-opacity=".12"/>
    </radialGradient></defs>
    <rect width="800" height="600" fill="${wall}"/><path d="M0 430h800v170H0z" fill="${floor}"/>
    <rect width="800" height="600" fill="url(#light)"/>
    <ellipse cx="400" cy="455" rx="190" ry="26" fill="#000" opacity=".14"/>
    ${shape}</svg>`
  return { type: 'image/svg+xml', bytes: Buffer.from(svg) }
}
