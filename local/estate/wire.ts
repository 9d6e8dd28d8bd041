import type { FastifyInstance } from 'fastify'
import { momentOf } from '@platform/dates'
import { day, readTime } from './ids'

/** The services come from several hands, and each tells ids and times in its own way; texts are the usual one. */
const habits = {
  numbers: /complain|urgedPayment|patrol/,
  /** Like "2026-05-06T06:30:00.000+0000". */
  zones: /\/house|\/car\/|Decoration|\/app\//,
  stamps: /complain|visitor/,
  english: /\/app\/|device|face|visitor/,
}

const isId = (name: string) => /^id$|Ids?$|^handler|Assignees$/.test(name)
const isTime = (name: string) => /[tT]ime$/.test(name)

/** The data with every field as `change` wants it; entries of a list have the name of the list. */
function mapFields(data: unknown, change: (name: string, value: unknown) => unknown, name = ''): unknown {
  if (Array.isArray(data)) return data.map(entry => mapFields(entry, change, name))
  if (typeof data !== 'object' || data === null) return change(name, data)
  return Object.fromEntries(
    Object.entries(data).map(([field, value]) => [field, mapFields(value, change, field)]),
  )
}

/** Every success has a message, and none is for the user. */
export const successText = (path: string) => (habits.english.test(path) ? 'success' : '操作成功')

/** What an application sends, as the estate keeps it. */
export const received = (body: unknown) =>
  mapFields(body, (name, value) => {
    if (isTime(name) && (typeof value === 'string' || Number(value) > day)) return momentOf(value as string)
    return isId(name) && typeof value === 'number' ? String(value) : value
  })

/** An answer as the service of the path tells it. */
export const told = (path: string, answer: unknown) =>
  mapFields(answer, (name, value) => {
    if (typeof value !== 'string') return value
    if (isId(name) && habits.numbers.test(path) && /^[1-9]\d{0,14}$/.test(value)) return Number(value)
    if (!isTime(name) || !/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(value)) return value
    if (habits.stamps.test(path)) return readTime(value)
    return habits.zones.test(path) ? new Date(readTime(value)).toISOString().replace('Z', '+0000') : value
  })

/** Who asks for a report says that it sends JSON, though there is no body. */
export const takeEmptyJson = (app: FastifyInstance) =>
  app.addContentTypeParser(
    'application/json',
    { parseAs: 'string' },
    async (_request: unknown, body: unknown) => (body ? JSON.parse(String(body)) : undefined),
  )
