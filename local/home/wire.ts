import type { FastifyInstance } from 'fastify'

/**
 * Services differ in how they send ids: here a record's own id, its room's and the type of a device are numbers, and all
 * others texts. An application sends back what it got; the world knows texts alone.
 */
export function mixIds(app: FastifyInstance) {
  app.addHook('onSend', async (_request, _reply, payload) =>
    typeof payload === 'string'
      ? payload.replace(/"(id|roomId|deviceType)":"(0|[1-9]\d*)"/g, '"$1":$2')
      : payload,
  )
  app.addContentTypeParser('application/json', { parseAs: 'string' }, (_request, body, done) => {
    try {
      done(null, JSON.parse(String(body), asText))
    } catch (error) {
      done(error as Error)
    }
  })
}

const ids = ['id', 'sceneId', 'sceneInfoId', 'screenId']
const lists = ['ids', 'idList']

function asText(name: string, value: unknown) {
  if (typeof value === 'number' && ids.includes(name)) return String(value)
  return Array.isArray(value) && lists.includes(name) ? value.map(String) : value
}

/** "2026-05-06T14:30:00.000+08:00": some services tell times where they stand, not where the user is. */
export const zonedTime = (time: number) => new Date(time + 8 * 3600_000).toISOString().replace('Z', '+08:00')
