/*
 * Drives `cloudRequest` through a stubbed `fetch`, a silent host and fake timers, and checks what
 * callers get, what goes out and when a token is asked for. A test queues replies in `answers`,
 * reads the requests back from `sent`, and plays the host by calling the callback that the token
 * event carried. Session and renewal live in the module of `./request`, not in the store, so a
 * fresh Pinia doesn't reset them: a test must leave no renewal pending and no session ended.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { bus } from '@platform/bus'
import { host } from '@platform/host'
import { hideToast, shownToast } from '@platform/toast'
import { globalData } from '../config/environment'
import { accessStore } from '../store/access'
import { beginSession, cloudRequest, endSession } from './request'

/**
 * Used up in the order of the requests. Status 0 stands for a lost connection; once the queue is
 * empty, each request succeeds with the data "late".
 */
let answers: [status: number, body: unknown][]
let sent: { url: string; token: string; body: unknown }[]

const tokenEvents = () => vi.mocked(host.sendEvent).mock.calls
/**
 * Works only after the token event was sent, so a test has to let the refusal arrive first, with
 * `settle` or by moving the clock.
 */
const giveToken = (answer: unknown) => tokenEvents()[0]![2]!(answer)
/**
 * Runs the waiting promise steps without moving the clock, so neither the 500 ms wait nor the 10 s
 * limit for a token passes.
 */
const settle = () => vi.advanceTimersByTimeAsync(0)

beforeEach(() => {
  vi.useFakeTimers()
  setActivePinia(createPinia())
  accessStore().updateAuthorization('old')
  Object.assign(globalData, { baseHostUrl: 'https://cloud.test', lanEnv: false })
  hideToast()
  answers = []
  sent = []
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(host, 'sendEvent').mockReturnValue()
  vi.stubGlobal('fetch', async (url: string, { headers, body }: any) => {
    sent.push({ url: url.replace('https://cloud.test', ''), token: headers.Authorization, body })
    const [status, answer] = answers.shift() ?? [200, { code: 0, msg: '', data: 'late' }]
    if (!status) throw new TypeError('no network')
    return new Response(JSON.stringify(answer), { status })
  })
})

// Success takes both status 200 and code 0: 201 with code 0 fails and loses its data. The last two
// rows return before the toast is reached, so they show none even without `isShowErrorNo`.
test.each([
  [200, { code: 0, msg: 'ok', data: 1 }, {}, { errMsg: 'ok', data: 1, success: true }, undefined],
  [200, { code: 7, msg: 'no', data: 1 }, {}, { errMsg: 'no', data: 1, success: false }, 'no'],
  [201, { code: 0, msg: 'no' }, {}, { errMsg: 'no', data: undefined, success: false }, 'no'],
  [500, { msg: 'no' }, { isShowErrorNo: true }, { errMsg: 'no', data: undefined, success: false }, undefined],
  [504, { msg: 'no' }, {}, { errMsg: '超时', data: 504, success: false }, undefined],
  [0, '', {}, { errMsg: '网络连接失败', data: undefined, success: false }, undefined],
])('status %s with %j', async (status, body, options, result, shown) => {
  answers = [[status, body]]
  expect(await cloudRequest({ url: '/a', ...options })).toEqual(result)
  expect(shownToast.value?.text).toBe(shown)
})

// `deviceId` 5 becomes "5", while `dpid` and `value` aren't among the id names and stay numbers,
// even nested.
test('ids are texts, whatever the service sends; other numbers stay', async () => {
  const device = { deviceId: 5, roomId: '6', dpDetailBO: [{ dpid: 1, value: 2 }] }
  answers = [[200, { code: 0, data: [device] }]]
  const { data } = await cloudRequest({ url: '/a' })
  expect(data).toEqual([{ ...device, deviceId: '5' }])
})

test('in LAN mode nothing leaves the phone', async () => {
  globalData.lanEnv = true
  expect(await cloudRequest({ url: '/a' })).toMatchObject({ errMsg: '中断', success: false })
  expect(sent).toEqual([])
})

test('a request that is early waits for the token', async () => {
  accessStore().$reset()
  const result = cloudRequest({ url: '/a' })
  await vi.advanceTimersByTimeAsync(499)
  expect(sent).toEqual([])
  accessStore().updateAuthorization('new')
  // The 500th millisecond ends the wait; the token is read only after it, so the request carries
  // the new one.
  await vi.advanceTimersByTimeAsync(1)
  expect(await result).toMatchObject({ success: true })
  expect(sent[0]!.token).toBe('Bearer new')
})

const expired: [number, unknown] = [424, { msg: 'expired' }]

test('an expired token is renewed once for all; every request goes out again and its caller gets that answer', async () => {
  answers = [expired, expired]
  const results = Promise.all([
    cloudRequest({ url: '/a', method: 'POST', data: { name: 'lamp' }, params: { id: 1 } }),
    cloudRequest({ url: '/b', data: { size: 2 } }),
  ])
  await settle()
  expect(tokenEvents().map(([name]) => name)).toEqual(['event_app_token_get'])

  // Goes to the repeated `/a`, which may not renew again and fails; `/b` finds the queue empty and
  // succeeds.
  answers = [expired]
  giveToken('{"token":"new"}')
  // A server that refuses every token makes no endless round.
  expect((await results).map(({ success }) => success)).toEqual([false, true])
  expect(sent.slice(2)).toEqual([
    { url: '/a?id=1', token: 'Bearer new', body: '{"name":"lamp"}' },
    { url: '/b?size=2', token: 'Bearer new', body: undefined },
  ])
  expect(tokenEvents()).toHaveLength(1)
})

// The token in the store already differs from the one sent, so the request is repeated without
// asking the host.
test('a refusal that arrives after the renewal needs no other token', async () => {
  answers = [expired]
  const late = cloudRequest({ url: '/a' })
  accessStore().updateAuthorization('new')
  expect(await late).toMatchObject({ success: true })
  expect(sent.map(({ token }) => token)).toEqual(['Bearer old', 'Bearer new'])
  expect(tokenEvents()).toEqual([])
})

test.each(['', 'no token', '{"token":""}'])('the answer %j of the host changes nothing', async answer => {
  answers = [expired]
  const result = cloudRequest({ url: '/a' })
  await settle()
  giveToken(answer)
  expect(await result).toMatchObject({ success: false })
  expect(sent).toHaveLength(1)
  expect(accessStore().authorization).toBe('Bearer old')
})

test('a token that comes late ends nothing that has failed, but lets the page on top load again', async () => {
  answers = [expired]
  const result = cloudRequest({ url: '/a', method: 'POST' })
  // Exactly the time `renewToken` waits before it gives up. The token given below is still stored,
  // but the POST isn't sent again.
  await vi.advanceTimersByTimeAsync(10000)
  expect(await result).toMatchObject({ success: false })
  const emit = vi.spyOn(bus, 'emit')
  giveToken('{"token":"new"}')
  await settle()
  expect(sent).toHaveLength(1)
  expect(emit.mock.calls).toEqual([['accessRenewed']])
})

test('after the logout nothing is asked or answered, and no new token is taken, until the application shows again', async () => {
  answers = [expired]
  const early = cloudRequest({ url: '/a' })
  await settle()
  // Its answer would be a success, but the session ends before it is read, so it is dropped.
  const late = cloudRequest({ url: '/b' })
  endSession()
  giveToken('{"token":"new"}')
  const results = await Promise.all([early, late, cloudRequest({ url: '/c' })])
  expect(results.map(({ success }) => success)).toEqual([false, false, false])
  expect(sent.map(({ url }) => url)).toEqual(['/a', '/b'])
  expect(accessStore().authorization).toBe('Bearer old')
  // Also needed for tests added below, which would otherwise find the session over.
  beginSession()
  expect(await cloudRequest({ url: '/d' })).toMatchObject({ success: true })
})
