import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { useFaceConsent } from './use-face-consent'

beforeEach(() => {
  setActivePinia(createPinia())
})

const answer = (data: object) => new Response(JSON.stringify({ code: 0, data }))

test.each([
  ['agreed as an owner', { authorizedFaceYz: '1', authorizedFaceWy: 0 }, false, false],
  ['agreed only as staff', { authorizedFaceYz: 0, authorizedFaceWy: '1' }, false, true],
  ['a picture is there', { authorizedFaceYz: 0 }, true, false],
  ['nobody knows', undefined, false, true],
])('%s', async (_name, data, hasPicture, isNeeded) => {
  vi.spyOn(globalThis, 'fetch').mockImplementation(async () => {
    if (!data) throw new TypeError('offline')
    return answer(data)
  })
  const consent = useFaceConsent()
  expect(consent.isNeeded.value).toBe(true)
  await consent.load(hasPicture)
  expect(consent.isNeeded.value).toBe(isNeeded)
  expect(consent.isGiven()).toBe(!isNeeded)
})
