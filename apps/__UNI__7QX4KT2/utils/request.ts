import { bus } from '@platform/bus'
import { http, type HttpAnswer } from '@platform/http'
import { tryParseJson } from '@platform/json'
import { logError } from '@platform/log'
import { toast } from '@platform/toast'
import { globalData } from '../config/environment'
import { accessStore } from '../store/access'
import { emitterTokenEvent } from './host-events'
import { sleep } from './methods'

/** What every cloud call resolves to; callers test `success`. */
export interface RequestResult<T = any> {
  errMsg: string
  data: T
  success: boolean
}

export interface CloudRequest {
  /** Path below the environment's address. */
  url: string
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  /** JSON body; a GET sends it as query. */
  data?: unknown
  params?: Record<string, unknown>
  /** A failure shows no toast. */
  isShowErrorNo?: boolean
  responseType?: 'blob'
}

export const makeResult = <T = any>(errMsg = '', data?: T, success = false) =>
  Promise.resolve<RequestResult<T>>({ errMsg, data: data as T, success })

export const showErrorToast = (text?: string) => toast(text, { mask: true })

/** Turns an answer, or its absence, into the result record and tells the user of a failure. */
export function handleResponse(answer: HttpAnswer, request: CloudRequest): RequestResult {
  if (answer.status === undefined) return { errMsg: answer.errMsg, data: undefined, success: false }
  if (answer.status === 504) return { errMsg: '超时', data: 504, success: false }
  const body = answer.body ?? {}
  if (answer.status === 200 && request.responseType === 'blob' && body instanceof Blob) {
    return { errMsg: answer.statusText, data: body, success: true }
  }
  const success = answer.status === 200 && body.code === 0
  if (!success && !request.isShowErrorNo) showErrorToast(body.msg)
  return { errMsg: body.msg ?? '', data: answer.status === 200 ? body.data : undefined, success }
}

const tokenWait = 10000
let renewal: Promise<boolean> | undefined

/**
 * Asks the host for a new token, once for all requests that miss it at the same time. True = a new one is here.
 * Throws when the host takes no event.
 */
function renewToken(): Promise<boolean> {
  if (renewal) return renewal
  const { promise, resolve } = deferred<boolean>()
  emitterTokenEvent({}, answer => {
    const token = tryParseJson<{ token?: string }>(answer)?.token
    accessStore().updateAuthorization(token)
    resolve(!!token)
  })
  const timer = setTimeout(() => resolve(false), tokenWait)
  renewal = promise.finally(() => {
    clearTimeout(timer)
    renewal = undefined
  })
  return renewal
}

function deferred<T>() {
  let resolve!: (value: T) => void
  const promise = new Promise<T>(settle => (resolve = settle))
  return { promise, resolve }
}

/** After a renewal the request goes out once more. When that works, the page on top may load what it lacks. */
async function sendAgain(request: CloudRequest, renewal: Promise<boolean>) {
  if ((await renewal) && (await send(request, false)).success) bus.emit('accessRenewed')
}

async function send(request: CloudRequest, mayRenew: boolean): Promise<RequestResult> {
  const { url, method = 'GET', data, params, responseType } = request
  const { authorization } = accessStore()
  const isGet = method === 'GET'
  const answer = await http({
    url: globalData.baseHostUrl + url,
    method,
    headers: { Authorization: authorization },
    query: { ...params, ...(isGet && (data as object)) },
    body: isGet ? undefined : data,
    responseType,
    timeout: 50000,
    credentials: true,
  })
  if (answer.status === 424 && mayRenew) {
    // The caller gets its failure now. Another request may have brought the new token meanwhile.
    const isRenewed = authorization !== accessStore().authorization
    try {
      void sendAgain(request, isRenewed ? Promise.resolve(true) : renewToken())
    } catch (error) {
      logError('The host takes no token request', error)
      return send(request, false)
    }
  }
  return handleResponse(answer, request)
}

/** The one way to the home cloud. Never rejects. In LAN mode nothing leaves the phone. */
export async function cloudRequest<T = any>(request: CloudRequest): Promise<RequestResult<T>> {
  if (globalData.lanEnv) return makeResult<T>('中断')
  if (!accessStore().authorization) await sleep(500)
  return send(request, true)
}
