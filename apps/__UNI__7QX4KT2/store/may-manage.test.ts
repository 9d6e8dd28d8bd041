// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { mainStore } from './main'
import { askMayManage, knownRight } from './may-manage'

/**
 * Keyed by family id: device 5 is in family 1, device 9 in family 2, and 8 in neither.
 */
const lists: Record<string, object[]> = { 1: [{ deviceId: '5' }], 2: [{ deviceId: '9' }] }
const answers: Record<string, (query: URLSearchParams) => unknown> = {
  '/app/appuser/base-info': () => ({ userId: '7' }),
  '/space/v1/list': () => [{ spaceId: '1' }, { spaceId: '2' }],
  '/space/v1/member/space/role': () => ({ roleCode: 'ROLE_OWNER' }),
  '/space/v1/device/group/list': query => lists[query.get('spaceId')!],
}

function startAsOwner() {
  setActivePinia(createPinia())
  mainStore().updateAuthorization('t')
  vi.stubGlobal('fetch', async (address: string) => {
    const { pathname, searchParams } = new URL(address)
    const data = answers[pathname]!(searchParams)
    // Missing data gives code 1, so deleting an entry of `lists` is enough to make that family's
    // request fail.
    return Response.json({ code: data ? 0 : 1, data })
  })
}

test.each([
  ['of the current family', '5', true],
  ['that an alarm has named, in a family that was never shown here', '9', false],
  ['that is in no list', '8', true],
])('the owner of two families asks for a device %s', async (_what, deviceId, right) => {
  startAsOwner()
  expect(await askMayManage({ deviceId })).toBe(right)
})

test('a device is refused as another family’s only after the current one was asked for it', async () => {
  startAsOwner()
  const [moved, away] = [{ deviceId: '5' }, { deviceId: '9' }]
  mainStore().rememberFamily('2', [moved, away])
  mainStore().curFamilyData = { spaceId: '1' }
  mainStore().curRoleData = { roleCode: 'ROLE_OWNER' }
  // The owner's role is already known, so the answer is held back only because family 2 once
  // listed the device.
  expect(knownRight(moved)).toBeUndefined()
  // Asking fetches the list of family 1. It holds 5, which overrides the older listing in family
  // 2, but not 9, which stays refused.
  expect([await askMayManage(moved), await askMayManage(away)]).toEqual([true, false])

  mainStore().rememberFamily('2', [moved])
  const list = lists[1]!
  delete lists[1]
  // Without that list nobody can tell whether 5 has moved, so the result is undefined and not a
  // refusal.
  expect(await askMayManage(moved)).toBeUndefined()
  // Later tests read the same object and need family 1 back.
  lists[1] = list
})

test.each([
  ['the family itself', {}],
  ['a device that is in no list', { deviceId: '8' }],
])('an entry without an id in another family takes no right to %s', async (_what, query) => {
  startAsOwner()
  // The query `{}` gives an empty id too. Looked up like a real one, it could match this entry and
  // make the query seem to belong to family 2.
  mainStore().rememberFamily('2', [{ deviceId: '' }])
  expect(await askMayManage(query)).toBe(true)
})
