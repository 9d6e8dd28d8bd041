import jsQR from 'jsqr'

const canvas = document.createElement('canvas')

/** The text of the QR code on a picture, looked for at a width or height of at most `longest` pixels. */
export function readCode(
  picture: CanvasImageSource,
  width: number,
  height: number,
  longest: number,
): string | undefined {
  const scale = Math.min(1, longest / Math.max(width, height))
  canvas.width = Math.round(width * scale)
  canvas.height = Math.round(height * scale)
  if (!canvas.width || !canvas.height) return undefined
  const pen = canvas.getContext('2d', { willReadFrequently: true })!
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
  const { data } = pen.getImageData(0, 0, canvas.width, canvas.height)
  return jsQR(data, canvas.width, canvas.height)?.data || undefined
}

/** The same for a picture file; a small code on a large picture takes a second, closer look. */
export async function readCodeFromFile(address: string): Promise<string | undefined> {
  try {
    const picture = await createImageBitmap(await (await fetch(address)).blob())
    const { width, height } = picture
    return readCode(picture, width, height, 800) ?? readCode(picture, width, height, 2000)
  } catch {
    return undefined
  }
}
