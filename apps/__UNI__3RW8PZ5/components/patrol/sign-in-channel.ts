import { tryParseJson } from '@platform/json'
import { log } from '@platform/log'
import type { Page } from '@platform/page'
import { globalData } from '@estate/config/environment'
import { useMainStore } from '@estate/store/main'

/** The token without its type. */
const accessToken = (authorization: string) => authorization.replace(/^\S+ /, '')

function noticeAddress() {
  const { authorization, projectId, userId } = useMainStore()
  const path = globalData.g_env === 'develop' ? '/estate/notify' : '/wsnotice/notify'
  const query = { token: accessToken(authorization), projectId, userId }
  const text = Object.entries(query).map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
  return `${globalData.webSocketUrl}${path}?${text.join('&')}`
}

/**
 * Tells what the estate says of the user's sign-in at a device: 1 = done. Closes with the page, or by the returned
 * function. Its address holds the credential, so no error is logged as it comes.
 */
export function listenForSignIn(page: Page, hear: (signIn: number) => void) {
  const channel = new WebSocket(noticeAddress())
  channel.onmessage = ({ data }) => {
    const signIn = Number(tryParseJson<{ signIn?: unknown } | null>(data)?.signIn)
    if (signIn) hear(signIn)
  }
  channel.onerror = () => log('The channel of sign-in notices has failed')
  page.every(15_000, () => {
    if (channel.readyState === WebSocket.OPEN) channel.send(JSON.stringify({ pingMsg: 'heartbeat' }))
  })
  return page.ending(() => channel.close())
}
