/*
 * Runs `estateRequest` and `call` against a replaced `fetch`, so that the real request code
 * decides on results, toasts, host events and headers. A fresh store and a known session are set
 * up before each test; the test then installs its answer and sends the request. Some cases look at
 * what comes back, others at the arguments that `fetch` was given.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { host } from '@platform/host'
import { hideToast, shownToast } from '@platform/toast'
import { globalData } from '@estate/config/environment'
import { useMainStore } from '@estate/store/main'
import { call } from './call'
import { estateRequest, type EstateRequestConfig } from './request'

const json = (status: number, body: unknown) =>
  new Response(JSON.stringify(body), { status, headers: { 'content-type': 'application/json' } })
/**
 * An Error is thrown inside the async function, so `fetch` rejects as it does without a network.
 * One Response object serves all calls and its body can be read only once; tests that send several
 * requests therefore look just at what was sent.
 */
const answering = (answer: Response | Error) =>
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    if (answer instanceof Error) throw answer
    return answer
  })

beforeEach(() => {
  // A message left from an earlier case would break the rows that expect no toast.
  hideToast()
  setActivePinia(createPinia())
  globalData.baseHostUrl = 'https://estate.test'
  Object.assign(useMainStore(), { authorization: 'abc', tenantId: '7', projectId: '18', version: '1.3.0' })
})

const url = '/pmd/any'
const file: EstateRequestConfig = { url, responseType: 'blob' }

// A row holds its name, the request, the answer, the expected result and the expected toast. The
// code must be the number 0: the text "0" counts as a refusal, and an empty body fails without a
// message.
test.each<[string, EstateRequestConfig, Response | Error, object, string | undefined]>([
  [
    'an empty list',
    { url },
    json(200, { code: 0, msg: '', data: [] }),
    { success: true, errMsg: '', data: [] },
    undefined,
  ],
  [
    'a success that has something to say',
    { url },
    json(200, { code: 0, msg: '项目名额不足' }),
    { success: true, errMsg: '项目名额不足' },
    undefined,
  ],
  ['a refusal', { url }, json(200, { code: 500, msg: 'x' }), { success: false, errMsg: 'x' }, 'x'],
  ['a code as text', { url }, json(200, { code: '0', msg: 'y' }), { success: false, errMsg: 'y' }, 'y'],
  ['an empty body', { url }, new Response(''), { success: false, errMsg: '' }, undefined],
  [
    'a token',
    { url },
    json(200, { token_type: 'bearer', id: 1 }),
    { success: true, data: { token_type: 'bearer', id: 1 } },
    undefined,
  ],
  [
    'a server error',
    { url },
    json(503, { msg: '服务繁忙' }),
    { success: false, errMsg: '服务繁忙' },
    '服务繁忙',
  ],
  ['no answer', { url }, new Error('refused'), { success: false, errMsg: '网络连接失败' }, undefined],
  [
    'missing permissions',
    { url: '/a/getPersonPermissions' },
    json(200, { code: 1, msg: 'z' }),
    { success: false, errMsg: 'z' },
    undefined,
  ],
  ['a file', file, new Response('%PDF'), { success: true, data: expect.any(Blob) }, undefined],
  ['a JSON file', file, json(200, [{ code: 1 }]), { success: true, data: expect.any(Blob) }, undefined],
  [
    'a refused file',
    file,
    json(200, { code: 1, msg: '报告不存在' }),
    { success: false, errMsg: '报告不存在' },
    '报告不存在',
  ],
])('%s', async (_, request, answer, result, message) => {
  answering(answer)
  // Fields that a row leaves out, such as `mayBeDone`, are not compared.
  expect(await estateRequest(request)).toMatchObject(result)
  expect(shownToast.value?.text).toBe(message)
})

// The last column counts the events sent to the host: staff cause one with either status, owners
// none. Only 424 shows the server's message; 401 stays silent.
test.each([
  ['staff', 401, undefined, 1],
  ['staff', 424, 'm', 1],
  ['owner', 401, undefined, 0],
  ['owner', 424, 'm', 0],
])('an expired credential of %s, status %i', async (user, status, message, events) => {
  useMainStore().isHome = user === 'owner'
  const sent = vi.spyOn(host, 'sendEvent')
  answering(json(status, { msg: 'm' }))
  expect((await estateRequest({ url })).success).toBe(false)
  expect(shownToast.value?.text).toBe(message)
  expect(sent.mock.calls.map(([name, data]) => [name, data])).toEqual(
    Array(events).fill(['event_token_invalid', '用户凭证过期']),
  )
})

test('the session goes into the headers, but no project where lists reach over all', async () => {
  const fetched = answering(json(200, { code: 0 }))
  const headersOf = async (path: string) => {
    await estateRequest({ url: path })
    return fetched.mock.lastCall![1]!.headers
  }
  const headers = { Authorization: 'abc', 'TENANT-ID': '7', VERSION: '1.3.0' }
  expect(await headersOf('/pmd/project/page/all')).toEqual(headers)
  // The exemption compares the whole `url`, so query text written into it brings the project
  // header back.
  expect(await headersOf('/pmd/project/page/all?a=1')).toEqual({ ...headers, 'PROJECT-ID': '18' })
  await estateRequest({ ...file, method: 'POST' })
  expect(fetched.mock.lastCall![1]).toMatchObject({
    headers: { 'Content-Type': 'application/json' },
    body: undefined,
  })
  // Without a project the header is still sent, with an empty value.
  useMainStore().projectId = ''
  expect(await headersOf(url)).toEqual({ ...headers, 'PROJECT-ID': '' })
})

test('a call puts each value in its place', async () => {
  const fetched = answering(json(200, { code: 0 }))
  const sent = () => {
    const [address, { method, body }] = fetched.mock.lastCall as [string, RequestInit]
    return [method, address.replace('https://estate.test', ''), body]
  }
  // The slashes and the question mark are encoded, so the value stays one segment of the path.
  // `size` has no place in the path and becomes query text.
  await call<unknown, { no: string; size: number }>('GET /track/:no')({ no: 'R1/../2?x', size: 2 })
  expect(sent()).toEqual(['GET', '/track/R1%2F..%2F2%3Fx?size=2', undefined])

  // `inProject` adds the store's project to the values, here in the JSON body.
  await call<unknown, { text: string }>('POST /save', { inProject: true })({ text: '灯' })
  expect(sent()).toEqual(['POST', '/save', '{"text":"灯","projectId":"18"}'])

  // `asQuery` moves the values of a POST into the address and leaves no body.
  await call<unknown, { repairNo: string }>('POST /close', { asQuery: true })({ repairNo: 'a&b' })
  expect(sent()).toEqual(['POST', '/close?repairNo=a%26b', undefined])
})

// A row holds the options, the expected data and the expected success. `mustExist` wins over
// `empty`, and null data arrives as undefined when nothing replaces it.
test.each([
  [{}, undefined, true],
  [{ mustExist: true }, undefined, false],
  [{ empty: { count: 0 } }, { count: 0 }, true],
  [{ mustExist: true, empty: { count: 0 } }, undefined, false],
])('with %j a success without a record is %j', async (options, data, success) => {
  answering(json(200, { code: 0, msg: 'success', data: null }))
  expect(await call<{ count: number }>(`GET ${url}`, options)()).toMatchObject({ data, success, errMsg: '' })
})
