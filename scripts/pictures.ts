import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join, resolve } from 'node:path'
import { Resvg } from '@resvg/resvg-js'

/**
 * One picture: the name of an icon of the icon set, its colour, and, if it has one, the colour of the disc or
 * tile behind it. `size` is the picture's width in pixels. In place of an icon there can be words: "label:…" on a
 * tile, or "stamp:…" like a rubber stamp.
 */
export type Picture = [icon: string, colour?: string, behind?: string, size?: number]

const iconSet = resolve(import.meta.dirname, '../node_modules/@tabler/icons')
const icons = join(iconSet, 'icons')
export const iconLicence = join(iconSet, 'LICENSE')

/** Every table of an application's `pictures` folder, joined: picture path → picture. */
export function readPictures(app: string): Record<string, Picture> {
  const folder = join(app, 'pictures')
  if (!existsSync(folder)) return {}
  const tables = readdirSync(folder).filter(file => file.endsWith('.json'))
  return Object.assign({}, ...tables.map(file => JSON.parse(readFileSync(join(folder, file), 'utf8'))))
}

const hasWords = ([icon]: Picture) => icon.includes(':')

const write = (words: string, x: number, y: number, size: number, colour: string) =>
  `<text x="${x}" y="${y}" dy=".36em" text-anchor="middle" font-size="${size}" font-weight="600" font-family="PingFang SC, Noto Sans CJK SC, Microsoft YaHei, sans-serif" fill="${colour}">${words}</text>`

function drawLabel(words: string, colour: string, behind = 'none') {
  const width = words.length * 24 + 26
  const line = behind === 'none' ? colour : behind
  const tile = `<rect x="1" y="1" width="${width - 2}" height="46" rx="8" fill="${behind}" stroke="${line}" stroke-width="2"/>`
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width * 2}" height="96" viewBox="0 0 ${width} 48">${tile}${write(words, width / 2, 24, 24, colour)}</svg>`
}

function drawStamp(words: string, colour: string) {
  const rings = `<g fill="none" stroke="${colour}"><circle cx="60" cy="60" r="54" stroke-width="3"/><circle cx="60" cy="60" r="47" stroke-dasharray="3 3"/></g>`
  return `<svg xmlns="http://www.w3.org/2000/svg" width="240" height="240" viewBox="0 0 120 120"><g transform="rotate(-20 60 60)" opacity=".8">${rings}${write(words, 60, 60, Math.min(26, 84 / words.length), colour)}</g></svg>`
}

/** The picture as SVG text. A filled icon has "filled/" before its name. */
export function drawSvg(picture: Picture): string {
  const [icon, colour = '#5c6b84', behind, size = 96] = picture
  const [kind, words] = icon.split(':')
  if (words) return kind === 'stamp' ? drawStamp(words, colour) : drawLabel(words, colour, behind)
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
    : new Resvg(svg, { font: { loadSystemFonts: hasWords(picture) } }).render().asPng()
}
