import type { DeviceServices, PickedMedia } from '../../platform/host'
import { systemLayer } from './dialog'

/** Opens the browser's file dialog. Cancelling it rejects, as on a phone. */
function pickFiles(accept: string, count: number, source: 'camera' | 'album') {
  return new Promise<File[]>((resolve, reject) => {
    const input = document.createElement('input')
    Object.assign(input, { type: 'file', accept, multiple: count > 1 })
    if (source === 'camera') input.capture = 'environment'
    input.onchange = () => resolve([...(input.files ?? [])].slice(0, count))
    input.oncancel = () => reject(new Error('cancel'))
    input.click()
  })
}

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
      resolve({ ...picked, width: video.videoWidth, height: video.videoHeight, duration: video.duration })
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

export const mediaServices = {
  async chooseImages({ count, source }) {
    return Promise.all((await pickFiles('image/*', count, source)).map(readImage))
  },
  async chooseVideo({ source }) {
    const [file] = await pickFiles('video/*', 1, source)
    return readVideo(file!)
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
