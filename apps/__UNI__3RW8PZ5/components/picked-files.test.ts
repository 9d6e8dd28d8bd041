/*
 * Runs `uploadPendingFiles` with a mocked upload service through a partial failure, a retry and a
 * failed video, checking what is sent, what the user reads and what is written into the files.
 */
import { shownToast } from '@platform/toast'
import { expect, test, vi } from 'vitest'
import { uploadBucketFile, type PickedFile } from '../common/api/file/file'
import { makeEstateResult } from '../common/api/request'
import { uploadPendingFiles } from './picked-files'

vi.mock('../common/api/file/file')

const picked = (url: string, more: Partial<PickedFile> = {}): PickedFile => ({
  url,
  type: 'image',
  upload: false,
  ...more,
})

test('only what failed is sent again, and one failure keeps nobody else', async () => {
  const upload = vi.mocked(uploadBucketFile)
  const stored = makeEstateResult('', { url: '/files/a.png', fileName: 'a.png' }, true)
  upload.mockResolvedValue(stored)
  const files = [picked('a'), picked('b', { upload: true, netWorkUrl: '/files/b.png' }), picked('c')]
  // The queued answers go to the files in order: 'a' is stored, 'b' is skipped as already
  // uploaded, 'c' fails.
  upload.mockResolvedValueOnce(stored).mockResolvedValueOnce(makeEstateResult('上传失败'))
  expect(await uploadPendingFiles(files)).toBe(false)
  expect(upload).toHaveBeenCalledTimes(2)
  // The number is the place in the whole list, not among the two files sent.
  expect(shownToast.value?.text).toBe('第3 张图片上传失败')
  expect(files.map(({ upload, sending }) => [upload, sending])).toEqual([
    [true, undefined],
    [true, undefined],
    [false, 'failed'],
  ])

  expect(await uploadPendingFiles(files)).toBe(true)
  // Two calls before and one for 'c' now.
  expect(upload).toHaveBeenCalledTimes(3)
  expect(files[2]).toMatchObject({ upload: true, netWorkUrl: '/files/a.png', fileName: 'a.png' })

  upload.mockResolvedValueOnce(makeEstateResult('文件已不在手机上，请重新选择'))
  // The wording follows the argument, not the files' own type, which is still 'image'.
  expect(await uploadPendingFiles([picked('gone'), picked('d')], 'video')).toBe(false)
  expect(shownToast.value?.text).toBe('第1 个视频上传失败')
})
