import { http, type HttpAnswer, type RequestResult } from '@platform/http'
import { log } from '@platform/log'
import { toast } from '@platform/toast'
import { globalData } from '@estate/config/environment'
import { useMainStore } from '@estate/store/main'
import { sendHostEvent } from '@estate/utils/host-events'

/** The data of a paged list. */
export interface PageData<Row> {
  records: Row[]
  /** Number of pages in all; some services don't count them. */
  pages?: number
  total?: number
}

export interface EstateRequestConfig {
  /** Path below the environment's address; it may carry query text of its own. */
  url: string
  /** The path for the log, with names in place of values that may be somebody's number. */
  route?: string
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE' | 'get'
  query?: Record<string, unknown>
  /** JSON body; a GET sends its values as query. */
  data?: unknown
  params?: Record<string, unknown>
  /** The answer is a file. */
  responseType?: 'blob' | 'arraybuffer'
}

/** These lists reach over all projects. */
const projectHeaderExemptUrls = ['/pmd/project/city/list', '/pmd/project/page/all']

export const makeEstateResult = <T>(errMsg = '', data?: T, success = false) =>
  ({ errMsg, data, success }) as RequestResult<T>

/** The same answer, with what `make` makes of its data. */
export const mapData = <From, To>(
  answer: RequestResult<From>,
  make: (data: From) => To,
): RequestResult<To> =>
  answer.success ? { ...answer, data: make(answer.data) } : { ...answer, data: undefined }

const toastRequestMessage = (text?: string) => toast(text, { mask: true })

/** Most services say so with every success. Whatever else they say then is for the user. */
const plainSuccess = /^(success|操作成功)$/i

const isEnvelope = (body: unknown): body is { code: number } =>
  typeof body === 'object' && body !== null && 'code' in body

/** Turns an answer, or its absence, into the result and shows the server's message of a failure. */
function normalizeEstateResponse(
  answer: HttpAnswer,
  { url, responseType }: EstateRequestConfig,
): RequestResult {
  if (answer.status === undefined) return { success: false, errMsg: answer.errMsg, mayBeDone: true }
  const { status, statusText, body } = answer
  const errMsg = String(body?.msg ?? '')
  if (status !== 200) {
    if (status !== 401) toastRequestMessage(errMsg)
    return { success: false, errMsg, mayBeDone: status >= 500 }
  }
  // The services refuse a download with status 200 and an envelope in place of the file.
  const isRefusedFile = isEnvelope(body) && body.code !== 0
  if (responseType && !isRefusedFile) return makeEstateResult(statusText, body, true)
  if (body?.token_type === 'bearer') return makeEstateResult(errMsg, body, true)
  if (body?.code === 0) return makeEstateResult(errMsg.replace(plainSuccess, ''), body.data, true)
  if (!url.includes('getPersonPermissions')) toastRequestMessage(errMsg)
  return makeEstateResult(errMsg, body?.data)
}

/** The host renews the credential of staff. */
export function reportRefusedCredential({ status }: HttpAnswer) {
  const isRefused = status === 401 || status === 424
  if (isRefused && !useMainStore().isHome) sendHostEvent('event_token_invalid', '用户凭证过期')
}

/** The one way to the estate's services. Never rejects. */
export async function estateRequest<T = any>(request: EstateRequestConfig): Promise<RequestResult<T>> {
  const { url, query, data, params, responseType } = request
  const method = (request.method ?? 'GET').toUpperCase()
  const isGet = method === 'GET'
  const { authorization, tenantId, projectId, version } = useMainStore()
  const path = (request.route ?? url).split('?')[0]
  log(method, path)

  const answer = await http({
    url: globalData.baseHostUrl + url,
    method,
    headers: {
      Authorization: authorization,
      'TENANT-ID': tenantId,
      ...(!projectHeaderExemptUrls.includes(url) && { 'PROJECT-ID': projectId }),
      VERSION: version,
      // A report is asked for without a body, and still as JSON.
      ...(responseType && !isGet && { 'Content-Type': 'application/json' }),
    },
    query: { ...query, ...params, ...(isGet && (data as object)) },
    body: isGet ? undefined : data,
    responseType,
  })
  log(method, path, answer.status ?? answer.errMsg)

  reportRefusedCredential(answer)
  return normalizeEstateResponse(answer, request)
}
