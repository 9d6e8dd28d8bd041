import type { FastifyReply } from 'fastify'

export interface StoredFile {
  type: string
  bytes: Buffer
}

/** Sends a file, or the part of it that is asked for: Safari plays a video only in parts. */
export function sendFile(reply: FastifyReply, { type, bytes }: StoredFile) {
  reply.type(type).header('accept-ranges', 'bytes')
  const [, first, last] = /^bytes=(\d*)-(\d*)$/.exec(reply.request.headers.range ?? '') ?? []
  if (!first && !last) return reply.send(bytes)
  const size = bytes.length
  // Without a first byte, it is the number of the last ones.
  const from = first ? Number(first) : Math.max(0, size - Number(last))
  const to = first && last ? Math.min(Number(last), size - 1) : size - 1
  if (from > to) return reply.code(416).header('content-range', `bytes */${size}`).send()
  return reply
    .code(206)
    .header('content-range', `bytes ${from}-${to}/${size}`)
    .send(bytes.subarray(from, to + 1))
}
