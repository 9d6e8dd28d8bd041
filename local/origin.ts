import type { FastifyReply, FastifyRequest } from 'fastify'

const ownNames = ['localhost', '127.0.0.1']

/**
 * Pages of other origins get no answer, so that none steers the phone from another tab. Browsers tell who asks; a link
 * may lead to the phone's page.
 */
export async function refuseOthers({ headers, url }: FastifyRequest, reply: FastifyReply) {
  const { host = '', origin, 'sec-fetch-site': site = 'none', 'sec-fetch-dest': use } = headers
  const isOwn = ownNames.includes(host.replace(/:\d+$/, '')) && (!origin || origin === `http://${host}`)
  const isLink = use === 'document' && /^\/(\?|$)/.test(url)
  if (!isOwn || !(isLink || ['same-origin', 'none'].includes(String(site)))) return reply.code(403).send()
}
