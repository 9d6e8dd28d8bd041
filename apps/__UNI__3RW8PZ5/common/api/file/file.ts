import { http, type HttpAnswer, type RequestResult } from '@platform/http'
import { log } from '@platform/log'
import type { MediaFile } from '@platform/media/media-file'
import { globalData } from '@estate/config/environment'
import { useMainStore } from '@estate/store/main'
import { makeEstateResult, reportRefusedCredential } from '../request'

export interface PickedFile extends MediaFile {
  /** Written on the picture by the server. */
  waterMark?: string
  /** Where the phone was; empty texts when that is not known. */
  location?: { lat: number | ''; lon: number | '' }
  /** Path on the file service, once uploaded, and the name there. */
  netWorkUrl?: string
  fileName?: string
}

export interface UploadedFile {
  url: string
  fileName: string
}

/** "1" = staff faces, "2" = photos of users, "3" = attachments of orders and applications. */
export type UploadKind = '1' | '2' | '3'

const buckets: Record<UploadKind, string> = {
  1: 'saasv4-res-face',
  2: 'saas-res-project',
  3: 'saasv4-project-res',
}

function bucketPath(kind: UploadKind) {
  const { tenantId, projectId, userId } = useMainStore()
  return {
    1: [tenantId, projectId, 'staff'],
    2: [tenantId, userId, 'photo'],
    3: [tenantId, projectId, 'workflow'],
  }[kind].join('/')
}

/** The message is always a text to show; nothing is shown here. */
function parseUploadResponse(answer: HttpAnswer): RequestResult {
  if (answer.status === undefined) return makeEstateResult(answer.errMsg)
  const { status, body } = answer
  if (status === 200 && body?.code === 0) return makeEstateResult('', body.data, true)
  return makeEstateResult(String(body?.msg || '上传失败'), body?.data)
}

async function uploadForm(
  path: string,
  url: string,
  fields: object = {},
  headers: Record<string, string> = {},
) {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.append(name, String(value ?? ''))
  try {
    const file = await (await fetch(url)).blob()
    form.append('file', file, `file.${file.type.split('/')[1] || 'jpeg'}`)
  } catch {
    return makeEstateResult('文件已不在手机上，请重新选择')
  }
  log('上传', path)
  const answer = await http({
    url: globalData.baseHostUrl + path,
    method: 'POST',
    headers: { Authorization: useMainStore().authorization, 'TENANT-ID': '1', ...headers },
    body: form,
  })
  reportRefusedCredential(answer)
  return parseUploadResponse(answer)
}

const waterMarkPath = '/face/images/upload-workflow-with-water-mark-new'

function uploadToBucket(path: string, file: PickedFile | string, kind: UploadKind): Promise<RequestResult> {
  const { url, waterMark, location } = typeof file === 'string' ? ({ url: file } as PickedFile) : file
  const headers = { bucket: buckets[kind], path: bucketPath(kind) }
  if (!waterMark) return uploadForm(path, url, {}, headers)
  return uploadForm(
    waterMarkPath,
    url,
    { waterMark, projectId: useMainStore().projectId, ...location },
    headers,
  )
}

/** Uploads one file, given as a record or by its address. Never rejects, and shows nothing. */
export const uploadBucketFile = (
  file: PickedFile | string,
  kind: UploadKind,
): Promise<RequestResult<UploadedFile>> => uploadToBucket('/admin/sys-file/byBucket', file, kind)

/** Stores a picture if the service finds a usable face on it; `out` is its path. */
export const uploadFaceFile = (
  file: PickedFile | string,
  kind: UploadKind,
): Promise<RequestResult<{ out: string }>> => uploadToBucket('/face/face/uploadAndCheck/out', file, kind)

/** Only asks whether there is a usable face on a picture. */
export const checkFaceFile = (url: string) => uploadForm('/face/face/checkFile', url)
