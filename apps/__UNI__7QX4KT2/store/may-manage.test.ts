// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { mainStore } from './main'
import { askMayManage } from './may-manage'

const lists: Record<string, object[]> = { 1: [{ deviceId: '5' }], 2: [{ deviceId: '9' }] }
const answers: Record<string, (query: URLSearchParams) => unknown> = {
  '/app/appuser/base-info': () => ({ userId: '7' }),
  '/space/v1/list': () => [{ spaceId: '1' }, { spaceId: '2' }],
  '/space/v1/member/space/role': () => ({ roleCode: 'ROLE_OWNER' }),
  '/space/v1/device/group/list': query => lists[query.get('spaceId')!],
}

test.each([
  ['of the current family', '5', true],
  ['that an alarm has named, in a family that was never shown here', '9', false],
  ['that is in no list', '8', true],
])('the owner of two families asks for a device %s', async (_what, deviceId, right) => {
  setActivePinia(createPinia())
  mainStore().updateAuthorization('t')
  vi.stubGlobal('fetch', async (address: string) => {
    const { pathname, searchParams } = new URL(address)
    return Response.json({ code: 0, data: answers[pathname]!(searchParams) })
  })
  expect(await askMayManage({ deviceId })).toBe(right)
})
