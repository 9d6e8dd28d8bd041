import { join } from 'node:path'
import serveFiles from '@fastify/static'
import type { FastifyInstance } from 'fastify'
import { outputFolder } from '../vite.config'
import type { Launcher } from './launch'

/** Serves the host page at "/" and every application at "/apps/<id>/". */
export async function serveApps(
  app: FastifyInstance,
  options: { dev: boolean; launches: Record<string, Launcher> },
) {
  await app.register(serveFiles, { root: join(outputFolder, 'phone') })
  for (const id of Object.keys(options.launches)) {
    await app.register(serveFiles, {
      root: join(outputFolder, id),
      prefix: `/apps/${id}/`,
      decorateReply: false,
    })
  }
}
