import type { LiveCamera } from '@platform/host'

type Draw = (pen: CanvasRenderingContext2D, text: string) => void

const width = 720
const height = 960

function fill(pen: CanvasRenderingContext2D, colour: string, shape: () => void) {
  pen.fillStyle = colour
  pen.beginPath()
  shape()
  pen.fill()
}

const room: Draw = pen => {
  fill(pen, '#dfe6e4', () => pen.rect(0, 0, width, height))
  fill(pen, '#b9a98f', () => pen.rect(0, 700, width, height))
  fill(pen, '#a9cfe8', () => pen.rect(230, 140, 260, 300))
  fill(pen, '#7f6a4c', () => pen.rect(140, 560, 440, 30))
  fill(pen, '#7f6a4c', () => [170, 520].forEach(x => pen.rect(x, 590, 30, 190)))
}

function person(pen: CanvasRenderingContext2D, x: number, y: number, size: number) {
  const oval = (dx: number, dy: number, rx: number, ry: number) => () =>
    pen.ellipse(x + dx * size, y + dy * size, rx * size, ry * size, 0, 0, 7)
  fill(pen, '#3f6a9c', oval(0, 2.1, 1.5, 1))
  fill(pen, '#2f2620', oval(0, -0.2, 0.86, 1.05))
  fill(pen, '#e3b08f', oval(0, 0.05, 0.74, 0.98))
  for (const side of [-0.3, 0.3]) fill(pen, '#2f2620', oval(side, -0.08, 0.09, 0.06))
  fill(pen, '#b4574d', oval(0, 0.55, 0.22, 0.06))
}

/** Somebody who waits before a door, shifting from one foot to the other. */
const visitor: Draw = pen => {
  fill(pen, '#9fb0b8', () => pen.rect(0, 0, width, height))
  fill(pen, '#6f8f62', () => pen.rect(0, 520, width, height))
  fill(pen, '#cfc8ba', () => pen.rect(210, 520, 300, height))
  person(pen, 360 + 60 * Math.sin(Date.now() / 700), 470, 190)
}

let codeWriter: typeof import('qrcode') | undefined

/** Drawing codes takes a library that most starts of an application never need. */
export const loadCodes = async () => void (codeWriter ??= (await import('qrcode')).default)

const code: Draw = (pen, text) => {
  fill(pen, '#8d98a3', () => pen.rect(0, 0, width, height))
  if (!codeWriter) return void loadCodes()
  fill(pen, '#fff', () => pen.rect(120, 240, 480, 480))
  const { size, data } = codeWriter.create(text, { errorCorrectionLevel: 'M' }).modules
  const step = 420 / size
  data.forEach((isDark, index) => {
    if (!isDark) return
    const [column, row] = [index % size, Math.floor(index / size)]
    fill(pen, '#000', () => pen.rect(150 + column * step, 270 + row * step, step + 0.5, step + 0.5))
  })
}

const dark: Draw = pen => fill(pen, '#14181f', () => pen.rect(0, 0, width, height))

const scenes: Record<string, Draw> = {
  room,
  face: pen => (room(pen, ''), person(pen, 360, 440, 260)),
  'distant face': pen => (room(pen, ''), person(pen, 470, 420, 70)),
  visitor,
  dark,
}

export const sceneNames = Object.keys(scenes)

/** Texts of codes that the applications know. */
export const sampleCodes = ['id=D1001&type=DEVICE_INFO', 'SCREEN1&2468']

/** Draws what stands before the camera: one of the scenes, or a code with the text. */
export function drawScene(canvas: HTMLCanvasElement, scene: string) {
  Object.assign(canvas, { width, height })
  const pen = canvas.getContext('2d')!
  ;(scenes[scene] ?? code)(pen, scene || 'Empty')
  pen.font = '26px sans-serif'
  fill(pen, '#0008', () => pen.rect(0, height - 44, width, 44))
  pen.fillStyle = '#fff'
  pen.fillText(new Date().toLocaleString('sv'), 20, height - 14)
}

/** A canvas that goes on showing the scene of the moment. */
export function liveScene(scene: () => string) {
  const canvas = document.createElement('canvas')
  const draw = () => drawScene(canvas, scene())
  draw()
  const timer = setInterval(draw, 100)
  return { canvas, stop: () => clearInterval(timer) }
}

export function openCamera(scene: () => string): LiveCamera {
  const { canvas, stop } = liveScene(scene)
  const stream = canvas.captureStream(10)
  return {
    stream,
    light: async () => {},
    close() {
      stop()
      stream.getTracks().forEach(track => track.stop())
    },
  }
}
