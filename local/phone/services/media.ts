import type { DeviceServices, PickedMedia } from '@platform/host'
import { drawScene, liveScene, loadCodes, openCamera, sampleCodes } from './camera'
import { systemLayer } from './dialog'

async function readImage(file: Blob): Promise<PickedMedia> {
  const { width, height } = await createImageBitmap(file)
  return { path: URL.createObjectURL(file), size: file.size, type: 'image', width, height }
}

function readVideo(file: Blob): Promise<PickedMedia> {
  const path = URL.createObjectURL(file)
  const picked: PickedMedia = { path, size: file.size, type: 'video' }
  return new Promise(resolve => {
    const video = document.createElement('video')
    video.onloadedmetadata = () =>
      resolve({
        ...picked,
        width: video.videoWidth,
        height: video.videoHeight,
        duration: Number.isFinite(video.duration) ? video.duration : undefined, // a recording doesn't know
      })
    video.onerror = () => resolve(picked)
    video.src = path
  })
}

const fetchBlob = async (path: string) => (await fetch(path)).blob()

const gallery = `
  dialog { display: flex; overflow: auto hidden; width: 100vw; max-width: none; height: 100vh; max-height: none;
    padding: 0; border: 0; background: #000; scroll-snap-type: x mandatory }
  img { flex: none; width: 100vw; height: 100vh; object-fit: contain; scroll-snap-align: center }
`

const screen = `
  dialog { box-sizing: border-box; width: 100vw; max-width: none; height: 100vh; max-height: none; padding: 50px 0 0;
    border: 0; background: #000; color: #fff; font: 15px/1.4 sans-serif; outline: none }
  dialog[open] { display: flex; flex-direction: column }
  canvas { flex: 1; min-height: 0; object-fit: contain }
  section { flex: 1; display: grid; grid-template-columns: repeat(3, 1fr); gap: 3px; align-content: start; overflow: auto }
  section button { position: relative; padding: 0 }
  section [aria-pressed=true]::after { content: '✓'; position: absolute; top: 6px; right: 6px; width: 24px;
    border-radius: 50%; background: #0a66e8 }
  img, video { display: block; width: 100%; aspect-ratio: 1; object-fit: cover }
  footer { display: flex; padding: 16px 8px 40px }
  button { flex: 1; padding: 14px 4px; border: 0; background: none; color: inherit; font: inherit; cursor: pointer }
  footer .main { font-weight: 700 }
`

/** A screen of the phone's own with buttons along its bottom. Closing it gives up the choice. */
export function openScreen<T>(
  build: (dialog: HTMLDialogElement, choose: (value: T) => void) => HTMLElement[],
) {
  return new Promise<T>((resolve, reject) => {
    const dialog = systemLayer(screen)
    dialog.addEventListener('close', () => reject(new Error('cancel')))
    const footer = document.createElement('footer')
    const choose = (value: T) => {
      resolve(value)
      dialog.close()
    }
    footer.append(
      button('Cancel', () => dialog.close()),
      ...build(dialog, choose),
    )
    dialog.append(footer)
    dialog.showModal()
  })
}

export const button = (text: string, onclick: () => void) =>
  Object.assign(document.createElement('button'), { textContent: text, onclick })

const toBlob = (canvas: HTMLCanvasElement) =>
  new Promise<Blob>(resolve => canvas.toBlob(blob => resolve(blob!), 'image/jpeg', 0.9))

/** The camera, the album with what was taken, and what reads and changes the files. */
export function mediaServices(scene: () => string) {
  const taken: Blob[] = []

  const keep = (file: Blob) => {
    taken.unshift(file)
    return file
  }

  /** The album's pictures: what was taken, and some that are always there. */
  async function album(type: string): Promise<Blob[]> {
    if (type === 'video') return taken.filter(file => file.type.startsWith(type))
    const canvas = document.createElement('canvas')
    const pictures: Blob[] = []
    for (const name of ['face', 'distant face', 'room', ...sampleCodes]) {
      drawScene(canvas, name)
      pictures.push(await toBlob(canvas))
    }
    const large = new Blob([pictures[2]!, new Uint8Array(10 << 20)], { type: 'image/jpeg' })
    return [...taken.filter(file => file.type.startsWith(type)), ...pictures, large]
  }

  const takePicture = () =>
    openScreen<Blob>((dialog, choose) => {
      const { canvas, stop } = liveScene(scene)
      dialog.append(canvas)
      dialog.addEventListener('close', stop)
      return [button('Take', async () => choose(keep(await toBlob(canvas))))]
    })

  const takeVideo = (maxDuration = 60) =>
    openScreen<[file: Blob, duration: number]>((dialog, choose) => {
      const { canvas, stop } = liveScene(scene)
      dialog.append(canvas)
      dialog.addEventListener('close', stop)
      const recorder = new MediaRecorder(canvas.captureStream(10))
      const pieces: Blob[] = []
      let started = 0
      const shutter = button('Record', () => {
        if (recorder.state === 'recording') return recorder.stop()
        started = performance.now()
        recorder.start(100)
        setTimeout(() => recorder.state === 'recording' && recorder.stop(), maxDuration * 1000)
      })
      // Before the first piece there is nothing to keep, however busy the computer is.
      recorder.ondataavailable = ({ data }) => {
        pieces.push(data)
        shutter.textContent = 'Stop'
      }
      recorder.onstop = () => {
        const file = new Blob(pieces, { type: 'video/webm' })
        choose([keep(file), (performance.now() - started) / 1000])
      }
      return [shutter]
    })

  async function pickFiles(type: 'image' | 'video', count: number) {
    const files = await album(type)
    return openScreen<Blob[]>((dialog, choose) => {
      const chosen = new Set<Blob>()
      const grid = dialog.appendChild(document.createElement('section'))
      for (const [index, file] of files.entries()) {
        const tile = button('', () => {
          if (chosen.has(file)) chosen.delete(file)
          else if (chosen.size < count) chosen.add(file)
          tile.ariaPressed = String(chosen.has(file))
          if (count === 1) choose([...chosen])
        })
        tile.ariaLabel = `${type} ${index + 1}`
        const view = document.createElement(type === 'video' ? 'video' : 'img')
        view.src = URL.createObjectURL(file)
        tile.append(view)
        grid.append(tile)
      }
      const input = Object.assign(document.createElement('input'), {
        type: 'file',
        accept: `${type}/*`,
        multiple: count > 1,
        onchange: () => choose([...input.files!].slice(0, count)),
      })
      return [
        button('This computer', () => input.click()),
        ...(count > 1 ? [button('Done', () => chosen.size && choose([...chosen]))] : []),
      ]
    })
  }

  return {
    openCamera: async () => openCamera(scene),
    async chooseImages({ count, source }) {
      await loadCodes()
      const files = source === 'camera' ? [await takePicture()] : await pickFiles('image', count)
      return Promise.all(files.map(readImage))
    },
    async chooseVideo({ source, maxDuration }) {
      if (source === 'album') return readVideo((await pickFiles('video', 1))[0]!)
      const [file, duration] = await takeVideo(maxDuration)
      return { ...(await readVideo(file)), duration }
    },
    async compressImage(path, quality) {
      const image = await createImageBitmap(await fetchBlob(path))
      const canvas = new OffscreenCanvas(image.width, image.height)
      canvas.getContext('2d')!.drawImage(image, 0, 0)
      return readImage(await canvas.convertToBlob({ type: 'image/jpeg', quality: quality / 100 }))
    },
    compressVideo: async path => readVideo(await fetchBlob(path)),
    previewImages(paths, index) {
      const dialog = systemLayer(gallery)
      dialog.append(...paths.map(src => Object.assign(new Image(), { src })))
      dialog.onclick = () => dialog.close()
      dialog.showModal()
      dialog.children[index]?.scrollIntoView()
    },
  } satisfies Partial<DeviceServices>
}
