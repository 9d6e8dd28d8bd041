import type { FastifyInstance, FastifyRequest } from 'fastify'
import { withNulls } from '../nulls'
import type { Estate } from '.'
import { formProblem } from './request-values'
import { received, successText, told } from './wire'
import type { Person } from './people/people'

export interface Call {
  estate: Estate
  user: Person
  /** Project in which the user is at work, or empty. */
  projectId: string
  query: Record<string, string | undefined>
  params: Record<string, string>
  body: Record<string, any>
}

/**
 * "GET /path/:name" → what answers it. The result is the `data` of the answer. A POST or PUT has its values in the body:
 * "PUT /path?" has them in the address instead, and "PUT /path?name" that one.
 */
export type Services = Record<string, (call: Call) => unknown>

/** An answer with a message for the user, and data where the application expects some. */
export class Refusal extends Error {
  constructor(
    message: string,
    readonly data: unknown = null,
    readonly status = 200,
  ) {
    super(message)
  }
}

/** A successful answer whose message is for the user. */
export class Remark {
  constructor(
    readonly message: string,
    readonly data: unknown = null,
  ) {}
}

/** A file in place of a record. */
export class FileAnswer {
  constructor(
    readonly type: string,
    readonly bytes: Uint8Array,
  ) {}
}

/** The record whose field has the value. */
export function find<Row>(rows: Iterable<Row>, field: keyof Row, value: unknown, name = '记录'): Row {
  for (const row of rows) if (String(row[field]) === String(value)) return row
  throw new Refusal(`${name}不存在`)
}

/** Somebody else has already decided on what the request decides on. */
export const settled = () => new Refusal('该申请已处理，请勿重复操作', 2)

/** The person whom the request's credential names. */
export function signedIn(estate: Estate, request: FastifyRequest): Person {
  const session = estate.sessions.get(request.headers.authorization ?? '')
  if (!session) throw new Refusal('请先登录', null, 401)
  if (session.isExpired) throw new Refusal('用户凭证已过期', null, 424)
  return session.person
}

/** Puts refusals and failures into the services' envelope. */
export function useEnvelope(app: FastifyInstance) {
  // A route, as the host page's files would catch what is left.
  app.all('/*', request => {
    throw new Refusal(`服务不存在：${request.url.split('?')[0]}`, null, 404)
  })
  app.setErrorHandler((error: Error & { statusCode?: number }, _request, reply) => {
    const isRefusal = error instanceof Refusal
    const status = isRefusal ? error.status : (error.statusCode ?? 500)
    reply.code(status).send({
      code: status === 200 ? 1 : status,
      msg: error.message,
      data: isRefusal ? error.data : null,
    })
  })
}

/** What stands for zero with `null`: the answer itself, and these fields. Money and other codes are always told. */
const counts =
  /^$|^(count|total|remain|exceptional|pages|surplusQuota|status|checkStatus)$|(Count|Item|Num|PointTotal|Sum)$/

export const envelope = (path: string, answer: unknown) => {
  const { message, data } = answer instanceof Remark ? answer : new Remark(successText(path), answer)
  return { code: 0, msg: message, data: withNulls(data, counts) }
}

export function serve(
  app: FastifyInstance,
  estate: Estate,
  services: Services,
  /** Throws what the user may not ask. */
  checkRights: (path: string, call: Call) => void,
) {
  for (const [route, service] of Object.entries(services)) {
    const [method, url, inAddress] = route.split(/[ ?]/) as [string, string, string?]
    app.route({
      method,
      url,
      handler: async (request, reply) => {
        const user = signedIn(estate, request)
        const { query, params, body } = request as unknown as Call
        const projectId = String(request.headers['project-id'] ?? '')
        const problem = formProblem(method, url, inAddress, { query, body, projectId })
        if (problem) throw new Refusal(problem, null, 400)
        const call = { estate, user, projectId, query, params, body: received(body ?? {}) as Call['body'] }
        checkRights(url, call)
        const answer = await service(call)
        if (answer instanceof FileAnswer) return reply.type(answer.type).send(Buffer.from(answer.bytes))
        return told(url, envelope(url, answer))
      },
    })
  }
}

/** One page of a list, as every paged service answers it. */
export function page<Row>(rows: Row[], query: Call['query']) {
  const current = Math.max(1, Math.trunc(Number(query.current)) || 1)
  const size = Math.max(1, Math.trunc(Number(query.size)) || 20)
  return {
    records: rows.slice((current - 1) * size, current * size),
    current,
    size,
    total: rows.length,
    pages: Math.ceil(rows.length / size),
  }
}
