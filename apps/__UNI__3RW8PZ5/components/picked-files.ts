import { sendFiles } from '@platform/media/media-file'
import { topPage } from '@platform/navigation'
import { toast } from '@platform/toast'
import { toRaw } from 'vue'
import { uploadBucketFile, type PickedFile } from '../common/api/file/file'
import { globalData } from '../config/environment'

/** A picture that is on the file service already, for a form that is filled again. */
export const storedPicture = (path: string): PickedFile => ({
  url: globalData.baseHostUrl + path,
  netWorkUrl: path,
  type: 'image',
  upload: true,
})

/** Lists that wait for what was picked last. */
const growing = new WeakMap<PickedFile[], Promise<unknown>>()

/** `ready` ends when the picked files are in their list. Until then the list isn't uploaded. */
export const awaitFiles = (files: PickedFile[], ready: Promise<unknown>) =>
  void growing.set(toRaw(files), ready)

/**
 * Uploads what is not uploaded yet and fills in where it lies. True when all of the list is uploaded; else the user
 * has read which files failed, and the next call sends only those.
 */
export async function uploadPendingFiles(
  files: PickedFile[] = [],
  type: PickedFile['type'] = 'image',
): Promise<boolean> {
  const page = topPage()
  await growing.get(toRaw(files))
  const failed = await sendFiles(files, async file => {
    const { success, data } = await uploadBucketFile(file, '3')
    if (!success || !data?.url) return false
    Object.assign(file, { netWorkUrl: data.url, fileName: data.fileName })
    return true
  })
  if (failed.length && !page?.isClosed) {
    toast(`第${failed.join('、')} ${type === 'video' ? '个视频' : '张图片'}上传失败`)
  }
  return !failed.length
}
