import { tryParseJson } from './json'
import { log, logError } from './log'

export interface HttpRequest {
  url: string
  method?: string
  headers?: Record<string, string>
  /** Appended to the address; what is `undefined` or `null` isn't sent. */
  query?: Record<string, unknown>
  /** Sent as JSON, unless it is a form, a text or bytes already. */
  body?: unknown
  responseType?: 'json' | 'blob' | 'arraybuffer'
  timeout?: number
  /** Send cookies too. */
  credentials?: boolean
}

/** An answer of the server, whatever its status, or the reason why none came (then without `status`). */
export type HttpAnswer =
  { status: number; statusText: string; headers: Headers; body: any } | { status?: undefined; errMsg: string }

/** What every request of an application resolves to; callers test `success`. */
export type RequestResult<T = any> = { success: true; errMsg: string; data: T } | Failure<T>

interface Failure<T> {
  success: false
  errMsg: string
  data?: T
  /** No service has refused it: what was asked may be done all the same. */
  mayBeDone?: boolean
}

/** What was asked is done, or nobody knows: only a refusal says that it isn't. */
export const mayBeDone = (answer: RequestResult) => answer.success || !!answer.mayBeDone

/**
 * What to tell the user of a failure; the server doesn't always say why. The message of a success without the expected
 * data, such as "success", is no reason.
 */
export const failureText = (
  { success, errMsg }: { success?: boolean; errMsg: string },
  otherwise = '系统异常，请稍后再试',
) => (!success && errMsg) || otherwise

/** The answer to a question of a page; a failure, if asking for it or reading it threw. */
export async function answerOf<Answer extends { success: boolean }>(
  ask: () => Promise<Answer>,
): Promise<Answer | { success: false; errMsg: string; data?: undefined }> {
  try {
    return await ask()
  } catch (error) {
    logError('A question could not be asked, or its answer not be read', error)
    return { success: false, errMsg: '' }
  }
}

/** "?a=1&b=2" with every name and value encoded; the empty text for no values. */
export function queryText(query: Record<string, unknown> = {}): string {
  const pairs = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
  return pairs.length ? `?${pairs.join('&')}` : ''
}

function withQuery(url: string, query?: Record<string, unknown>) {
  const text = queryText(query)
  return url.includes('?') ? url + text.replace('?', '&') : url + text
}

const isRaw = (body: unknown) =>
  typeof body === 'string' || body instanceof FormData || body instanceof Blob || ArrayBuffer.isView(body)

/** In place of a file the services can send a record that says why there is none. */
const isRefusal = (body: any) =>
  typeof body === 'object' && body !== null && 'code' in body && body.code !== 0

async function readBody(response: Response, type: HttpRequest['responseType']) {
  const isFile = (type === 'blob' || type === 'arraybuffer') && response.status === 200
  if (!isFile) {
    const text = await response.text()
    return tryParseJson(text) ?? text
  }
  const file = await response.blob()
  const isJson = response.headers.get('content-type')?.includes('json')
  const record = isJson && tryParseJson(await file.text())
  if (isRefusal(record)) return record
  return type === 'blob' ? file : file.arrayBuffer()
}

/**
 * One exchange; never rejects. JSON bodies are parsed with exact ids. A refused file request gives the
 * record of the refusal.
 */
export async function http(request: HttpRequest): Promise<HttpAnswer> {
  const {
    url,
    method = 'GET',
    headers = {},
    query,
    body,
    responseType,
    timeout = 60000,
    credentials,
  } = request
  const stop = new AbortController()
  const timer = setTimeout(() => stop.abort(), timeout)
  const json = body !== undefined && !isRaw(body)
  try {
    const response = await fetch(withQuery(url, query), {
      method,
      headers: json ? { 'Content-Type': 'application/json', ...headers } : headers,
      body: json ? JSON.stringify(body) : (body as BodyInit | undefined),
      credentials: credentials ? 'include' : 'same-origin',
      signal: stop.signal,
    })
    return {
      status: response.status,
      statusText: response.statusText,
      headers: response.headers,
      body: await readBody(response, responseType),
    }
  } catch (error) {
    // The server alone: path and query may hold somebody's phone or identity number.
    log('No answer from', url.split('/', 3).join('/'), error)
    return { errMsg: stop.signal.aborted ? '请求超时' : '网络连接失败' }
  } finally {
    clearTimeout(timer)
  }
}

/**
 * Puts values into the `:name` places of a path, encoded, and gives the path and the values that have no place
 * in it: "/device/:id" with {id: "a/b", size: 2} → ["/device/a%2Fb", {size: 2}].
 */
export function fillPath(
  path: string,
  values: Record<string, unknown> = {},
): [string, Record<string, unknown>] {
  const rest = { ...values }
  const filled = path.replace(/:([a-zA-Z]\w*)/g, (_, name: string) => {
    delete rest[name]
    // "." and ".." would lead to another path, encoded or not.
    return encodeURIComponent(String(values[name] ?? '').replace(/^\.{1,2}$/, ''))
  })
  return [filled, rest]
}
