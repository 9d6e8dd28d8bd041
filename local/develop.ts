import { readFile } from 'node:fs/promises'
import { join, resolve } from 'node:path'
import type { FastifyInstance } from 'fastify'
import { createServer } from 'vite'
import { drawPicture, readPictures } from '../scripts/pictures'
import config from '../vite.config'
import type { Pages } from './apps'

const root = resolve(import.meta.dirname, '..')

/** Compiles the pages at every request; an open page follows each change of its files. */
export async function compiledPages(
  app: FastifyInstance,
  port: number,
  applications: string[],
): Promise<Pages> {
  const vite = await createServer({
    ...config,
    root,
    configFile: false,
    appType: 'custom',
    server: { middlewareMode: true, hmr: { port: port + 1, host: '127.0.0.1' } },
  })
  app.addHook('onClose', () => vite.close())

  const drawn = (prefix: string, id: string, folder: string) =>
    app.get<{ Params: { '*': string } }>(`${prefix}/${folder}/*`, (request, reply) => {
      const path = `${folder}/${request.params['*']}`
      const picture = readPictures(join(root, 'apps', id))[path]
      if (!picture) return reply.callNotFound() // a source file: the folder's name serves both
      return reply
        .type(path.endsWith('.svg') ? 'image/svg+xml' : 'image/png')
        .send(drawPicture(path, picture))
    })
  drawn('', '__UNI__7QX4KT2', 'static')
  for (const id of applications) ['static', 'common'].forEach(folder => drawn(`/apps/${id}`, id, folder))

  // Whatever no service answers is a source file or one of Vite's own.
  app.setNotFoundHandler((request, reply) => {
    reply.hijack()
    vite.middlewares(request.raw, reply.raw, () => reply.raw.writeHead(404).end())
  })

  return {
    async html(part) {
      const html = await vite.transformIndexHtml(
        `/${part}/index.html`,
        await readFile(join(root, part, 'index.html'), 'utf8'),
      )
      return part === 'local/phone' ? html.replace('<head>', '<head><base href="/local/phone/" />') : html
    },
    bridge: '/local/phone/bridge.ts',
  }
}
