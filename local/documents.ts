import type { FastifyInstance } from 'fastify'
import { sendFile, type StoredFile } from './send-file'

/** A folder on the phone: "/documents/<name>". It is empty after every start of the process. */
export default async function documents(
  app: FastifyInstance,
  { folder }: { folder: 'documents' | 'downloads' },
) {
  const files = new Map<string, StoredFile>()
  const path = `/${folder}/*`
  const nameOf = (params: unknown) => (params as { '*': string })['*']

  app.get(path, { exposeHeadRoute: false }, (request, reply) => {
    const file = files.get(nameOf(request.params))
    return file ? sendFile(reply, file) : reply.code(404).send()
  })

  // Not a 404, which browsers print as an error.
  app.head(path, (request, reply) => reply.code(files.has(nameOf(request.params)) ? 200 : 204).send())

  app.delete(path, async request => files.delete(nameOf(request.params)))

  /** Takes the body of an answer that the application's page has downloaded, or moves a file from `from`. */
  app.register(async scope => {
    scope.removeAllContentTypeParsers()
    scope.addContentTypeParser('*', { parseAs: 'buffer' }, (_request, body, done) => done(null, body))
    scope.put<{ Querystring: { from?: string } }>(path, async (request, reply) => {
      const { from } = request.query
      const type = request.headers['content-type'] ?? 'application/octet-stream'
      const file = from ? files.get(from) : { type, bytes: (request.body as Buffer) ?? Buffer.alloc(0) }
      if (!file) return reply.code(404).send()
      if (from) files.delete(from)
      files.set(nameOf(request.params), file)
      return true
    })
  })
}
