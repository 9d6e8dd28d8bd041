import { Resvg } from '@resvg/resvg-js'

const size = 32

/** Stands for the search for a face: the middle of the picture has the colours of skin in it. */
export function showsFace(type: string, bytes: Buffer): boolean {
  const address = `data:${type};base64,${bytes.toString('base64')}`
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}">
    <image href="${address}" width="${size}" height="${size}" preserveAspectRatio="xMidYMid slice"/></svg>`
  const { pixels } = new Resvg(svg).render()
  let skin = 0
  for (let y = size / 4; y < (size * 3) / 4; y++) {
    for (let x = size / 4; x < (size * 3) / 4; x++) {
      const [red, green, blue] = pixels.subarray((y * size + x) * 4) as unknown as [number, number, number]
      if (red > 95 && red - green > 25 && green > blue) skin++
    }
  }
  return skin > (size * size) / 4 / 4
}
