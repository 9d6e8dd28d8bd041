/*
 * Registers the routes that serve files and take uploads. An upload lives in estate.uploads under
 * its path without the leading /files/, which is the same text that the download route gets as its
 * wildcard. The face routes store first and then read the bytes back from that map to test them.
 */
import { randomUUID } from 'node:crypto'
import multipart from '@fastify/multipart'
import type { FastifyInstance, FastifyRequest } from 'fastify'
import type { Estate } from '.'
import { sendFile } from '../send-file'
import { showsFace } from './face-finder'
import { drawPhoto } from './photos'
import { envelope, Refusal, signedIn } from './services'
import { addressCodes } from './tables/addresses'
import { platePrefixes } from './tables/places'

/** Static files under "/files/", and the uploads that join them. */
export default async function files(server: FastifyInstance, { estate }: { estate: Estate }) {
  // 100 << 20 is 104,857,600 bytes, the limit for the single file of a request.
  await server.register(multipart, { limits: { fileSize: 100 << 20, files: 1 } })

  server.get<{ Params: { '*': string } }>('/files/*', async (request, reply) => {
    const path = request.params['*']
    if (path === 'plate-number.json') return platePrefixes
    if (path === 'address-code.json') return addressCodes
    // Uploads are looked up first; any other path is left to drawPhoto, and a path that neither
    // knows gives 404.
    const file = estate.uploads.get(path) ?? drawPhoto(path)
    if (!file) throw new Refusal('文件不存在', null, 404)
    return sendFile(reply.header('X-Content-Type-Options', 'nosniff'), file)
  })

  /** Keeps the request's file and tells its path below the services' address. */
  async function store(request: FastifyRequest) {
    signedIn(estate, request)
    const file = await request.file()
    // image/png gives png, which becomes the file extension; image/svg+xml does not match, because
    // \w has no plus sign.
    const kind = file?.mimetype.match(/^(?:image|video)\/(\w+)$/)?.[1]
    if (!file || !kind) throw new Refusal('请选择图片或视频')
    const fileName = `${randomUUID()}.${kind}`
    estate.uploads.set(`uploads/${fileName}`, { type: file.mimetype, bytes: await file.toBuffer() })
    return { url: `/files/uploads/${fileName}`, fileName }
  }

  server.post('/admin/sys-file/byBucket', async request => envelope(request.url, await store(request)))
  server.post('/face/images/upload-workflow-with-water-mark-new', async request =>
    envelope(request.url, await store(request)),
  )
  async function storeFace(request: FastifyRequest) {
    const { url } = await store(request)
    // The url without /files/ is the key that store has just set, hence the assertion.
    const { type, bytes } = estate.uploads.get(url.replace('/files/', ''))!
    if (!showsFace(type, bytes)) throw new Refusal('照片中未检测到人脸')
    return envelope(request.url, { out: url })
  }
  server.post('/face/face/checkFile', storeFace)
  server.post('/face/face/uploadAndCheck/out', storeFace)
}
