import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { uploadFaceFile } from '@estate/common/api/file/file'
import { pickFace, takeFace } from './take-face'
import { useFaceConsent } from './use-face-consent'

/**
 * All that a page needs to get a face picture of an owner, resident or visitor:
 *
 *     if (!(await face.consent.isGiven())) return
 *     const path = await face.take()
 *     const stored = path && (await face.store(path))
 */
export function useFacePicture(as: 'YZ' | 'WY' = 'YZ') {
  const page = usePage()

  /** The path of the stored picture; nothing when the service finds no usable face, which the user has read. */
  async function store(path: string): Promise<string | undefined> {
    const { success, data, errMsg } = await page.loading(uploadFaceFile(path, '2'))
    if (success && data?.out) return data.out
    if (!page.isGone) toast(errMsg || '上传失败')
    return undefined
  }

  return { consent: useFaceConsent(as), take: takeFace, takeFrom: pickFace, store }
}
