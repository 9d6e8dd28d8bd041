import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join, resolve } from 'node:path'
import { Resvg } from '@resvg/resvg-js'

/**
 * One picture: the name of an icon of the icon set, its colour, and, if it has one, the colour of the disc or
 * tile behind it. `size` is the picture's width in pixels.
 */
export type Picture = [icon: string, colour?: string, behind?: string, size?: number]

const icons = resolve(import.meta.dirname, '../node_modules/@tabler/icons/icons')

/** Every table of an application's `pictures` folder, joined: picture path → picture. */
export function readPictures(app: string): Record<string, Picture> {
  const folder = join(app, 'pictures')
  if (!existsSync(folder)) return {}
  const tables = readdirSync(folder).filter(file => file.endsWith('.json'))
  return Object.assign({}, ...tables.map(file => JSON.parse(readFileSync(join(folder, file), 'utf8'))))
}

/** The picture as SVG text. A filled icon has "filled/" before its name. */
export function drawSvg([icon, colour = '#5c6b84', behind, size = 96]: Picture): string {
  const file = join(icons, icon.includes('/') ? `${icon}.svg` : `outline/${icon}.svg`)
  if (!existsSync(file)) throw new Error(`There is no icon "${icon}" in the icon set`)
  const shape = readFileSync(file, 'utf8')
    .replace(/<!--[\s\S]*?-->|<\/?svg[^>]*>/g, '')
    .trim()
  const paint = icon.startsWith('filled/')
    ? `fill="${colour}"`
    : `fill="none" stroke="${colour}" stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round"`
  const disc = behind ? `<rect width="24" height="24" rx="7" fill="${behind}"/>` : ''
  const place = behind ? 'transform="translate(4.8 4.8) scale(.6)"' : ''
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 24 24">${disc}<g ${place} ${paint}>${shape}</g></svg>`
}

/** The bytes for a picture path: SVG for .svg, PNG for all others. */
export function drawPicture(path: string, picture: Picture): Buffer {
  const svg = drawSvg(picture)
  return path.endsWith('.svg')
    ? Buffer.from(svg)
    : new Resvg(svg, { font: { loadSystemFonts: false } }).render().asPng()
}
