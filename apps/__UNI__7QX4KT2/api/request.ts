import { bus } from '@platform/bus'
import { http, type HttpAnswer, type RequestResult } from '@platform/http'
import { tryParseJson } from '@platform/json'
import { logError } from '@platform/log'
import { toast } from '@platform/toast'
import { globalData } from '../config/environment'
import { accessStore } from '../store/access'
import { emitterTokenEvent } from '../utils/host-events'
import { sleep } from '../utils/methods'
import { withTextIds } from './text-ids'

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
  /** Ids come as the cloud tells them, numbers or texts. */
  keepsIds?: boolean
}

const makeResult = <T = any>(errMsg = '', data?: T, success = false) =>
  Promise.resolve<RequestResult<T>>({ errMsg, data: data as T, success })

const showErrorToast = (text?: string) => toast(text, { mask: true })

/** Turns an answer, or its absence, into the result record and tells the user of a failure. */
function handleResponse(answer: HttpAnswer, request: CloudRequest): RequestResult {
  if (answer.status === undefined) return { errMsg: answer.errMsg, data: undefined, success: false }
  if (answer.status === 504) return { errMsg: '超时', data: 504, success: false }
  const body = answer.body ?? {}
  if (answer.status === 200 && request.responseType === 'blob' && body instanceof Blob) {
    return { errMsg: answer.statusText, data: body, success: true }
  }
  const success = answer.status === 200 && body.code === 0
  if (!success && !request.isShowErrorNo) showErrorToast(body.msg)
  const data = answer.status === 200 ? body.data : undefined
  return { errMsg: body.msg ?? '', data: request.keepsIds ? data : withTextIds(data), success }
}

/** From the user's login to the logout. What was asked before its end gets no answer after it. */
let session = { isOver: false }

/** Nothing is asked any more, until the application shows again: the host has had its login on the screen then. */
export function endSession() {
  session.isOver = true
}

export function beginSession() {
  if (session.isOver) session = { isOver: false }
}

const tokenWait = 10000
let renewal: Promise<boolean> | undefined

/**
 * Asks the host for a new token, once for all requests that miss it at the same time. True = a new one is here. One
 * that comes too late for them lets the page on top load again.
 */
function renewToken(): Promise<boolean> {
  const asking = session
  renewal ??= new Promise<boolean>(resolve => {
    let isLate = false
    const timer = setTimeout(() => {
      isLate = true
      resolve(false)
    }, tokenWait)
    emitterTokenEvent({}, answer => {
      clearTimeout(timer)
      if (asking.isOver) return resolve(false)
      const token = tryParseJson<{ token?: string }>(answer)?.token
      accessStore().updateAuthorization(token)
      resolve(!!token)
      if (token && isLate) bus.emit('accessRenewed')
    })
  })
    .catch(error => {
      logError('The host takes no token request', error)
      return true // the request goes out once more all the same
    })
    .finally(() => (renewal = undefined))
  return renewal
}

async function send(request: CloudRequest, asking: typeof session, mayRenew = true): Promise<RequestResult> {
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
  if (asking.isOver) return makeResult('中断')
  if (answer.status === 424 && mayRenew) {
    // Another request may have brought the new token meanwhile.
    const isRenewed = authorization !== accessStore().authorization
    if (isRenewed || (await renewToken())) return send(request, asking, false)
  }
  return handleResponse(answer, request)
}

/** The one way to the home cloud. Never rejects. In LAN mode nothing leaves the phone. */
export async function cloudRequest<T = any>(request: CloudRequest): Promise<RequestResult<T>> {
  const asking = session
  if (globalData.lanEnv || asking.isOver) return makeResult<T>('中断')
  if (!accessStore().authorization) await sleep(500)
  return send(request, asking)
}
