import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { globalData } from '@estate/config/environment'
import { useMainStore } from '@estate/store/main'
import { uploadBucketFile, uploadFaceFile, type PickedFile } from './file'

interface Sent {
  path: string
  headers: Record<string, string>
  form: FormData
}

/** Plays the phone's files and the file service, which answers the uploads in turn. */
function answering(...answers: (Response | Error)[]) {
  const sent: Sent[] = []
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (url, options) => {
    if (!options?.body) {
      if (url === 'gone') throw new TypeError('no such file')
      return new Response(new Blob(['picture'], { type: 'image/png' }))
    }
    const { headers, body } = options as { headers: Record<string, string>; body: FormData }
    sent.push({ path: new URL(String(url)).pathname, headers, form: body })
    const answer = answers.shift() ?? stored
    if (answer instanceof Error) throw answer
    return answer.clone()
  })
  return sent
}

const json = (status: number, body: unknown) => new Response(JSON.stringify(body), { status })
const stored = json(200, { code: 0, msg: '', data: { url: '/files/a.png', fileName: 'a.png' } })

const picked = (url: string, more: Partial<PickedFile> = {}): PickedFile => ({
  url,
  type: 'image',
  upload: false,
  ...more,
})

beforeEach(() => {
  setActivePinia(createPinia())
  globalData.baseHostUrl = 'https://estate.test'
  Object.assign(useMainStore(), { authorization: 'abc', tenantId: '7', projectId: '18', userId: '5' })
})

test('a file goes to the bucket of its kind; one with a water mark to the service that writes it', async () => {
  const sent = answering()
  await uploadBucketFile('a', '2')
  expect(sent[0]).toMatchObject({
    path: '/admin/sys-file/byBucket',
    headers: { Authorization: 'abc', 'TENANT-ID': '1', bucket: 'saas-res-project', path: '7/5/photo' },
  })

  await uploadFaceFile(picked('b', { waterMark: '陈建国', location: { lat: 22.5, lon: '' } }), '1')
  expect(sent[1]!.path).toBe('/face/images/upload-workflow-with-water-mark-new')
  const { file: _file, ...fields } = Object.fromEntries(sent[1]!.form)
  expect(fields).toEqual({ waterMark: '陈建国', projectId: '18', lat: '22.5', lon: '' })
})

test.each([
  ['a refusal', json(200, { code: 1, msg: '照片中未检测到人脸' }), '照片中未检测到人脸'],
  ['a page in place of an answer', new Response('<html>', { status: 502 }), '上传失败'],
  ['no answer', new TypeError('offline'), '网络连接失败'],
])('%s ends with a text to show', async (_name, answer, errMsg) => {
  answering(answer)
  expect(await uploadFaceFile('a', '2')).toMatchObject({ success: false, errMsg })
})

test('a file that has gone from the phone says so', async () => {
  const sent = answering()
  expect(await uploadBucketFile('gone', '3')).toMatchObject({
    success: false,
    errMsg: '文件已不在手机上，请重新选择',
  })
  expect(sent).toEqual([])
})
