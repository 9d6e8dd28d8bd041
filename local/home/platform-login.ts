/*
 * Serves a form, the answer to it and a picture with numbered steps. Sending the form adds a
 * family's id to `world.platformFamilies`, the one piece of state that changes here. The form
 * names no action, so the browser posts to the address that it was opened with, and the `spaceId`
 * in that query reaches the POST handler.
 */
import type { FastifyInstance } from 'fastify'
import type { HomeWorld } from './world'

const page = (content: string) =>
  `<!doctype html><meta charset="utf-8" /><meta name="viewport" content="width=device-width" />
<title>易慧家</title><style>body { padding: 40px 24px; font: 16px sans-serif; text-align: center }
button { padding: 12px 48px; font: inherit }</style>${content}`

/** The login page of the platform of doors and windows, and the tutorial of the voice assistant. */
export function platformPages(app: FastifyInstance, world: HomeWorld) {
  app.get('/platform', (_request, reply) =>
    reply
      .type('text/html')
      .send(page('<form method="post"><h1>易慧家</h1><button>登录并授权</button></form>')),
  )
  // A scope of its own confines the change of parsers to this one route; the rest of the app keeps
  // its own.
  app.register(async scope => {
    scope.removeAllContentTypeParsers()
    // Fastify has no parser for form bodies by default and would answer 415. This one accepts
    // whatever type comes and ignores the body, as the query says everything.
    scope.addContentTypeParser('*', (_request, _body, done) => done(null))
    scope.post<{ Querystring: { spaceId: string } }>('/platform', (request, reply) => {
      world.platformFamilies.add(request.query.spaceId)
      return reply.type('text/html').send(page('<h1>授权成功</h1>'))
    })
  })
  app.get('/documents/other/duerosBaiduGuideline.jpg', (_request, reply) => {
    const steps = ['打开小度应用', '搜索Zanvo智能', '输入手机号和验证码', '完成连接']
    // Each step takes 280 units, a card of 240 and a gap of 40. The fourth card ends at 40 + 3 ×
    // 280 + 240 = 1120, so a fifth would need a taller picture than 1160.
    const lines = steps.map(
      (step, index) =>
        `<rect x="40" y="${40 + index * 280}" width="670" height="240" rx="24" fill="#fff"/><text x="80" y="${175 + index * 280}" font-size="40">${index + 1}. ${step}</text>`,
    )
    return reply
      .type('image/svg+xml')
      .send(
        `<svg xmlns="http://www.w3.org/2000/svg" width="750" height="1160" font-family="sans-serif"><rect width="750" height="1160" fill="#e9f0ff"/>${lines.join('')}</svg>`,
      )
  })
}
