// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { dropFamily, loadFamilies } from './family'
import { mainStore } from './main'

/** The questions for the families, each with the way to answer it. */
let questions: { url: string; answer(...ids: string[]): Promise<void> }[]

beforeEach(() => {
  setActivePinia(createPinia())
  mainStore().updateAuthorization('t')
  questions = []
  vi.stubGlobal('fetch', (url: string) => {
    if (url.includes('base-info')) return Promise.resolve(Response.json({ code: 0, data: { userId: '7' } }))
    return new Promise(resolve =>
      questions.push({
        url,
        async answer(...ids) {
          resolve(Response.json({ code: 0, data: ids.map(spaceId => ({ spaceId })) }))
          // The store takes up the answer some promise steps after the response, so the caller
          // gets control back only when the effect can be checked.
          await new Promise(done => setTimeout(done, 5))
        },
      }),
    )
  })
})

const known = () => mainStore().allFamilyData.map(({ spaceId }) => spaceId)
const asked = (count: number) => vi.waitFor(() => expect(questions).toHaveLength(count))

test('the newest answer about the families wins, whichever comes last, and names the user', async () => {
  void loadFamilies()
  // The first question must be out before the second load starts, or their order in the list would
  // be open.
  await asked(1)
  void loadFamilies()
  await asked(2)
  await questions[1]!.answer('1', '2')
  // This request has a lower number than the one just accepted, so its answer is dropped and that
  // load asks again.
  await questions[0]!.answer('1')
  expect(known()).toEqual(['1', '2'])
  expect(questions.every(({ url }) => url.includes('userId=7'))).toBe(true)
})

test('a family that was lost meanwhile doesn’t come back with a late answer', async () => {
  mainStore().getAllFamilyData([
    { spaceId: '1', spaceName: '' },
    { spaceId: '2', spaceName: '' },
  ])
  const loading = loadFamilies()
  await asked(1)
  // Dropping a family raises the newest number past the open request. Its answer, which still
  // names family 2, is discarded, and the same load puts a second question.
  dropFamily('2')
  await questions[0]!.answer('1', '2')
  expect(known()).toEqual(['1'])
  await questions[1]!.answer('1')
  expect(await loading).toMatchObject({ families: [{ spaceId: '1' }], isAnswered: true })
})
