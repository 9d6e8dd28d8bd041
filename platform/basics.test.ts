// @vitest-environment happy-dom
import { afterEach, describe, expect, it, vi } from 'vitest'
import { failureText, fillPath, http, queryText } from './http'
import { parseJson } from './json'
import { masked } from './log'
import { serviceAddress } from './settings'
import { openStorage, storage } from './storage'

describe('parseJson', () => {
  // A JavaScript number is exact only up to 2^53, about 9.007e15, so an id of 19 digits would be
  // rounded; it is expected as text, while 1e3 stays a number. The same digits inside a text,
  // behind an escaped quote and backslash, must stay as they are.
  it('keeps ids of 19 digits exact, and null is absent', () => {
    expect(
      parseJson(
        String.raw`{"id":1234567890123456789,"n":[1.5,-2,1e3,0.12345678901234567],"text":"\"a\\\":1234567890123456789,",
          "no":null,"in":[{"no":null}]}`,
      ),
    ).toEqual({
      id: '1234567890123456789',
      n: [1.5, -2, 1000, 0.12345678901234567],
      text: '"a\\":1234567890123456789,',
      in: [{}],
    })
  })
})

describe('masked', () => {
  it('shows no secret, however deep it lies', () => {
    // The result becomes one text, so that a single search covers the nested list, the record and
    // the header text, whose own key `head` names no secret.
    const shown = JSON.stringify(
      masked({
        a: [{ access_token: 's3cret', appKey: 's3cret', user: 'lin' }],
        head: 'Bearer s3cret',
        userSig: 's3cret',
      }),
    )
    expect(shown).not.toContain('s3cret')
    expect(shown).toContain('lin')
  })
})

// The second address has its own scheme and port, so the given ones are ignored and only the path
// is added, with one slash where `/home/` and `/app/` meet.
it('serviceAddress adds scheme and port only to a plain host name', () => {
  expect(serviceAddress('cloud.example', 'https', 9000, '/app/')).toBe('https://cloud.example:9000/app/')
  expect(serviceAddress('http://127.0.0.1:1/home/', 'https', 9000, '/app/')).toBe(
    'http://127.0.0.1:1/home/app/',
  )
})

it('encodes every value that goes into an address', () => {
  // Percent-encoding leaves dots alone, and '..' in a path means one step up, so this value has to
  // vanish and leave an empty segment.
  expect(fillPath('/device/:id/log', { id: '..' })[0]).toBe('/device//log')
  // `size` has no place in the pattern and comes back among the remaining fields.
  expect(fillPath('/device/:id/log', { id: '../a?b', size: 2 })).toEqual([
    '/device/..%2Fa%3Fb/log',
    { size: 2 },
  ])
  expect(queryText({ a: '1&b=2', none: null, other: undefined, empty: '' })).toBe('?a=1%26b%3D2&empty=')
})

describe('storage', () => {
  it('tells a missing value from 0, false and the empty text, and one application from another', () => {
    openStorage('one')
    storage.set('zero', 0)
    storage.set('text', '')
    expect([storage.get('zero'), storage.get('text'), storage.get('other')]).toEqual([0, '', undefined])
    openStorage('two')
    expect(storage.get('zero')).toBeUndefined()
  })

  it('takes over what an earlier version has left, but nothing newer', () => {
    openStorage('three')
    localStorage.setItem('history', '["old"]')
    storage.adopt('history')
    // The name already holds a value now: the second adoption must keep `['old']` and still clear
    // the plain key, hence the `null` below.
    localStorage.setItem('history', '["older"]')
    storage.adopt('history')
    expect([storage.get('history'), localStorage.getItem('history')]).toEqual([['old'], null])
  })

  it('without room keeps a value for this run, and leaves none that is outdated', () => {
    const logged = vi.spyOn(console, 'error').mockReturnValue()
    openStorage('four')
    storage.set('user', 'last')
    localStorage.setItem('token', '"s3cret"')
    // The stub below hides the real storage but still reads and removes through it, so only
    // writing fails, as it does when the quota is used up.
    const kept = localStorage
    vi.stubGlobal('localStorage', {
      getItem: (key: string) => kept.getItem(key),
      removeItem: (key: string) => kept.removeItem(key),
      setItem() {
        throw new DOMException('', 'QuotaExceededError')
      },
    })
    // 'last' was written while there was room. It must leave the real storage when 'next' can't be
    // written, or a later start would read the outdated user.
    storage.set('user', 'next')
    storage.adopt('token')
    expect([storage.get('user'), storage.get('token')]).toEqual(['next', 's3cret'])
    expect([localStorage.getItem('four/user'), localStorage.getItem('token')]).toEqual([null, null])
    expect(JSON.stringify(logged.mock.calls)).not.toContain('s3cret')
    vi.unstubAllGlobals()
    // With the real storage back, the value held for this run has to go too; otherwise `get` would
    // still give 'next'.
    storage.remove('user')
    expect(storage.get('user')).toBeUndefined()
  })
})

describe('http', () => {
  afterEach(() => vi.unstubAllGlobals())

  // The response is made anew at each call, because a body can be read only once.
  const answer = (body: string, type = 'application/json', status = 200) =>
    vi.stubGlobal('fetch', () =>
      Promise.resolve(new Response(body, { status, headers: { 'content-type': type } })),
    )

  it('gives a refused download as the record that says why', async () => {
    answer('{"code":500,"msg":"no"}')
    // The status is 200 and a blob was asked for, yet the JSON body is expected as a parsed
    // record, so that a caller can read its code.
    expect(await http({ url: 'x', responseType: 'blob' })).toMatchObject({ status: 200, body: { code: 500 } })
    answer('%PDF', 'application/pdf')
    expect((await http({ url: 'x', responseType: 'blob' })) as object).toMatchObject({
      body: expect.any(Blob),
    })
  })

  it('tells a failure by the reason that the server gives, and never by what it says of a success', () => {
    expect(failureText({ success: false, errMsg: '设备已离线' }, '新增失败')).toBe('设备已离线')
    expect(failureText({ success: true, errMsg: '操作成功' }, '新增失败')).toBe('新增失败')
  })

  it('never rejects: a failed exchange is an answer without a status', async () => {
    vi.stubGlobal('fetch', () => Promise.reject(new TypeError('no route')))
    const logged = vi.spyOn(console, 'info').mockReturnValue()
    expect(await http({ url: 'https://a.example/phone/13950882011?id=13950882011' })).toEqual({
      errMsg: '网络连接失败',
    })
    // The number stands in both the path and the query of the address, so the log may show
    // neither.
    const text = logged.mock.calls.join()
    expect(text).toContain('https://a.example')
    expect(text).not.toContain('13950882011')
  })

  it('ends an exchange that takes too long', async () => {
    // This fetch settles only when its signal aborts, so the test can end only if `http` itself
    // aborts after its 5 ms.
    vi.stubGlobal(
      'fetch',
      (_: string, { signal }: RequestInit) =>
        new Promise((_, reject) => signal!.addEventListener('abort', () => reject(new Error('aborted')))),
    )
    expect(await http({ url: 'x', timeout: 5 })).toEqual({ errMsg: '请求超时' })
  })
})
