import { readFile } from 'node:fs/promises'
import { join } from 'node:path'
import serveFiles from '@fastify/static'
import type { FastifyInstance } from 'fastify'
import { outputFolder } from '../scripts/output'
import type { Phone } from './handset'
import type { ApplicationInfo, Launcher } from './launch'
import { readOptions, type PhoneOptions } from './options'

interface Options {
  dev: boolean
  port: number
  launchers: Record<string, Launcher>
  phone: Phone
}

/** How the pages are made: read from the build, or compiled at every request. */
export interface Pages {
  /** The page of a part, such as "apps/<application id>" or "local/phone". */
  html(part: string): Promise<string>
  /** Address of the script that puts the phone into an application's page. */
  bridge: string
}

/** Serves the host page at "/", every application at "/apps/<id>/", and the home app's pictures at "/static/". */
export async function serveApps(app: FastifyInstance, { dev, port, launchers, phone }: Options) {
  const applications = Object.keys(launchers)
  const pages = dev
    ? await (await import('./develop')).compiledPages(app, port, applications)
    : await builtPages(app, applications)

  app.get('/', async (_request, reply) => reply.type('text/html').send(await pages.html('local/phone')))

  for (const [id, launcher] of Object.entries(launchers)) {
    app.get(`/apps/${id}`, (_request, reply) => reply.redirect(`/apps/${id}/`))
    app.get<{ Querystring: Record<string, string> }>(`/apps/${id}/`, async (request, reply) => {
      const html = await pages.html(`apps/${id}`)
      const options = readOptions(request.query)
      phone.join(options.network)
      const scripts = startScripts(id, launcher, options, request.headers.host!, pages.bridge)
      return reply
        .type('text/html')
        .header('cache-control', 'no-store')
        .send(html.replace('<head>', () => `<head>${scripts}`))
    })
  }

  app.get('/phone/applications', async () =>
    Object.entries(launchers).map(
      ([id, { users, pages, happenings = {}, hostEvents = {} }]): ApplicationInfo => ({
        id,
        users: users.map(user => ({ id: user.id, label: user.label })),
        pages,
        happenings: Object.keys(happenings),
        hostEvents,
      }),
    ),
  )
}

/** What the native host gives to an application, ahead of the application's own script. */
function startScripts(id: string, launcher: Launcher, options: PhoneOptions, host: string, bridge: string) {
  const user = (launcher.users.find(({ id }) => id === options.user) ?? launcher.users[0]!).id
  const launch = launcher.launch(user, options.page || undefined)
  const more = options.launch ? JSON.parse(options.launch) : {}
  const start = {
    application: id,
    options: { ...options, user },
    launch: { ...launch, extraData: { ...launch.extraData, ...more } },
  }
  const settings = launcher.settings(`http://${host}`)
  const json = (value: unknown) => JSON.stringify(value).replace(/</g, '\\u003c')
  // The empty icon keeps browsers from asking for one.
  return `<link rel="icon" href="data:," /><script>appSettings=${json(settings)};phoneStart=${json(start)}</script><script type="module" src="${bridge}"></script>`
}

async function builtPages(app: FastifyInstance, applications: string[]): Promise<Pages> {
  const folder = (part: string) => join(outputFolder, part.split('/').pop()!)
  await app.register(serveFiles, { root: folder('local/phone'), index: false })
  for (const id of applications) {
    const root = folder(id)
    await app.register(serveFiles, { root, prefix: `/apps/${id}/`, index: false, decorateReply: false })
  }
  await app.register(serveFiles, {
    root: join(folder('__UNI__7QX4KT2'), 'static'),
    prefix: '/static/',
    decorateReply: false,
  })
  return {
    html: part => readFile(join(folder(part), 'index.html'), 'utf8'),
    bridge: '/bridge.js',
  }
}
