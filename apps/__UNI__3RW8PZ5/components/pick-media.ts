import { host, type PickedMedia } from '@platform/host'
import { toast } from '@platform/toast'
import { ask } from './ask'
import DvActionSheet from './dv-action-sheet/dv-action-sheet.vue'
import { requestPermission } from './permission'

export type MediaSource = 'camera' | 'album'
type MediaType = PickedMedia['type']

const maxPictureSize = 10 << 20

/** A picture, or a place to pick from, that the user gave up is nothing; other failures are told. */
async function unlessCancelled<T>(choice: Promise<T>): Promise<T | undefined> {
  try {
    return await choice
  } catch (error) {
    const { message } = error as Error
    if (message !== 'cancel') toast(message || '操作失败')
    return undefined
  }
}

const label = (source: MediaSource, type: MediaType) =>
  source === 'album' ? '从相册选择' : type === 'video' ? '录像' : '拍照'

/** Lets the user choose where a picture or video comes from, if there is a choice. */
export async function chooseSource(
  type: MediaType = 'image',
  sources: MediaSource[] = ['camera', 'album'],
): Promise<MediaSource | undefined> {
  if (sources.length < 2) return sources[0]
  const index = await ask(DvActionSheet, { itemList: sources.map(source => label(source, type)) })
  return index === undefined ? undefined : sources[index]
}

/** Pictures as they were taken, of any size, from a source that is allowed. Nothing was picked: an empty list. */
export const choosePictures = async (source: MediaSource, count: number): Promise<PickedMedia[]> =>
  (await unlessCancelled(host.device.chooseImages({ count, source }))) ?? []

/** Asks whether the source is allowed, and gives one picture of it. */
export const pickPictures = async (source: MediaSource): Promise<PickedMedia[]> =>
  (await requestPermission(source)) ? choosePictures(source, 1) : []

/** Leaves out, and tells, what is too large to be sent, and compresses the rest; all of it or nothing. */
export async function compressPictures(pictures: PickedMedia[]): Promise<PickedMedia[]> {
  const small = pictures.filter(({ size }) => size < maxPictureSize)
  if (small.length < pictures.length) toast('请选择小于 10M 的图片')
  try {
    return await Promise.all(small.map(({ path }) => host.device.compressImage(path, 80)))
  } catch {
    toast('图片处理失败，请重新选择')
    return []
  }
}

export async function pickVideo(
  source: MediaSource,
  options: { maxDuration: number; camera: 'back' | 'front' },
): Promise<PickedMedia | undefined> {
  if (!(await requestPermission(source === 'album' ? 'videos' : source))) return undefined
  const video = await unlessCancelled(host.device.chooseVideo({ source, ...options }))
  if (!video || (video.duration ?? 0) <= options.maxDuration + 0.1) return video
  toast(`请选择小于 ${options.maxDuration}秒 的视频`)
  return undefined
}

export async function compressVideo({ path }: PickedMedia): Promise<PickedMedia | undefined> {
  try {
    return await host.device.compressVideo(path)
  } catch {
    toast('视频处理失败，请重新选择')
    return undefined
  }
}
