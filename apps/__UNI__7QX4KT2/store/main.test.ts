// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { copy } from '@platform/json'
import { secrets } from '@platform/secrets'
import { storage } from '@platform/storage'
import { accessStore } from './access'
import { mainStore } from './main'
import type { SpaceDeviceDetailVO, SpaceDeviceItem } from './types'

let kept: Map<string, string>

/** The store of a new run of the application. */
function nextRun() {
  // A new Pinia loses all that was in memory, while localStorage and the kept map live on, as they
  // would through a restart.
  setActivePinia(createPinia())
  return mainStore()
}

beforeEach(() => {
  localStorage.clear()
  kept = new Map()
  vi.spyOn(secrets, 'get').mockImplementation(async name => kept.get(name))
  vi.spyOn(secrets, 'set').mockImplementation(async (name, value) => void kept.set(name, value))
  vi.spyOn(secrets, 'remove').mockImplementation(async name => void kept.delete(name))
  nextRun()
})

test('the state outlives the run, and the token only in the protected store', async () => {
  mainStore().updateAuthorization('s3cret')
  mainStore().setCurFamilyData({ spaceId: '8' })
  // The same text stands in each field that must not be saved, so one search through localStorage
  // covers them all.
  mainStore().userInfo = { userId: '7', qqOpenid: 's3cret', wxOpenid: 's3cret' }
  mainStore().setPageOption({ target: 'qrcode-result', query: { bindCode: 's3cret' } })
  await mainStore().setStorageLoaction()
  expect(JSON.stringify({ ...localStorage })).not.toContain('s3cret')

  const store = nextRun()
  store.getStorageLoaction()
  // The saved state carries no token, so it takes this second step to have the user's access back.
  await accessStore().restore()
  expect([store.curFamilyData.spaceId, store.userInfo.userId]).toEqual(['8', '7'])
  expect(store.authorization).toBe('Bearer s3cret')
})

test('a record of an older version still gives its token, and holds it no longer; one of this launch wins', async () => {
  // The token in the record and the one in the protected store differ, to show which of them wins.
  storage.set('storageLocation', { authorization: 'Bearer old', curFamilyData: { spaceId: '8' } })
  kept.set('authorization', 'Bearer kept')
  const store = mainStore()
  store.getStorageLoaction()
  expect(storage.get('storageLocation')).toEqual({ curFamilyData: { spaceId: '8' } })
  // Holds without waiting, because the mocked set writes to the map before it first gives up
  // control.
  expect(kept.get('authorization')).toBe('Bearer old')
  // An empty token is ignored and doesn't log the user out.
  store.updateAuthorization('')
  expect(store.authorization).toBe('Bearer old')
  store.updateAuthorization('new')
  // The protected store has a token to offer, but restore only fills an empty authorization.
  await accessStore().restore()
  expect(store.authorization).toBe('Bearer new')
})

test.each([
  '{',
  'null',
  '{"curFamilyData":null,"localdeviceDetail":null}',
  '{"localdeviceDetail":{"5":null}}',
])('the saved state %s leaves the application as new', async text => {
  vi.spyOn(console, 'error').mockReturnValue()
  const fresh = copy(mainStore().$state)
  localStorage.setItem('storageLocation', text)
  const store = nextRun()
  store.getStorageLoaction()
  // Null fields are dropped before the state is taken up. A null device makes the conversion
  // throw, which happens before the patch, so no half of a record gets into the state.
  expect(store.$state).toEqual(fresh)
})

const answer = (deviceId: string): SpaceDeviceDetailVO => ({
  roomName: '客厅',
  deviceDetail: {
    deviceId,
    deviceName: '灯',
    productId: 'p',
    categoryCode: 'SP01',
    deviceType: 1 as never,
    state: 'online',
    dpDetailBO: [{ dpid: 1, property: 'switch_1', propertyName: '', value: true }],
  },
})

test('kept devices and groups come back whole, also from the longer records of an older version', async () => {
  const store = mainStore()
  store.getSaveDeviceDetail(answer('5'))
  store.saveGroupDetail({ deviceId: '6', virtualDeviceId: 'v6', objectModelList: [] }, '6')
  const { localdeviceDetail, localGroupdeviceDetail } = store
  const before = copy({ localdeviceDetail, localGroupdeviceDetail })
  await store.setStorageLoaction()
  const saved = storage.get('storageLocation')
  // The list is left out on saving, as it can be built again from the cloud's answer kept beside
  // it.
  expect(saved.localdeviceDetail[5].dplist).toBeUndefined()
  // The second record puts the full entries from memory over the short ones, which is how the
  // longer records look. Both must lead to the same state.
  for (const record of [saved, { ...saved, ...before }]) {
    storage.set('storageLocation', record)
    const next = nextRun()
    next.getStorageLoaction()
    expect(next).toMatchObject(before)
  }
})

test('an open device is a copy, and is remembered after it closes', () => {
  const store = mainStore()
  const record = answer('5')
  store.getCurDeviceDetail(record)
  // Changes the caller's record after it was handed over; the store's data point must still be
  // true.
  record.deviceDetail.dpDetailBO![0]!.value = false
  expect(store.deviceDetail).toMatchObject({ deviceId: '5', roomName: '客厅', dplist: [{ value: true }] })
  // The answer has the number 1; the store turns the type into text, on which comparisons can
  // rely.
  expect(store.deviceDetail.deviceDetail!.deviceType).toBe('1')

  // Closes the open device only; its remembered copy is what the next calls change and open again.
  store.getCurDeviceDetail({})
  expect(store.deviceDetail).toEqual({})
  store.getUpdateLocalDevState('5', 'offline')
  // Device 6 was never remembered. The update must not create an entry for it, so opening it below
  // gives an empty record.
  store.getUpdateLocalDevState('6', 'offline')
  store.getLocalCurDeviceDetail('5')
  expect(store.deviceDetail.deviceDetail!.state).toBe('offline')
  store.getLocalCurDeviceDetail('6')
  expect(store.deviceDetail).toEqual({})
})

test('no list keeps the devices of the same family, never those of another', () => {
  const store = mainStore()
  store.setCurFamilyData({ spaceId: '8' })
  store.getAllDeviceList([{ deviceId: '5' } as SpaceDeviceItem])
  // No list means that nothing was learned, unlike an empty list, which would replace the devices.
  store.getAllDeviceList(undefined)
  // Only another spaceId empties what belongs to the family; a new name for the same one doesn't.
  store.setCurFamilyData({ spaceId: '8', spaceName: '家' })
  expect(store.curAllDeviceData).toHaveLength(1)
  store.setCurFamilyData({ spaceId: '9' })
  expect(store.curAllDeviceData).toEqual([])
})

test.each([
  ['7', '8', 1],
  ['9', undefined, 0],
])('after user 7, user %s finds the family %s', async (userId, spaceId, families) => {
  const store = mainStore()
  // A new token makes the user unknown again, so isUserKnown has to ask the cloud and compare the
  // ids.
  store.updateAuthorization('new')
  store.userInfo = { userId: '7' }
  store.setCurFamilyData({ spaceId: '8' })
  store.getAllFamilyData([{ spaceId: '8', spaceName: '家' }])
  vi.stubGlobal('fetch', async () => Response.json({ code: 0, data: { userId } }))
  expect(await store.isUserKnown()).toBe(true)
  expect([store.userInfo.userId, store.curFamilyData.spaceId]).toEqual([userId, spaceId])
  // The token survives even a change of user, since it lives in the access store, which forgetUser
  // doesn't touch.
  expect([store.allFamilyData.length, store.authorization]).toEqual([families, 'Bearer new'])
})

test('logging out forgets the user but not the application', async () => {
  const store = mainStore()
  store.updateAuthorization('s3cret')
  store.setCurFamilyData({ spaceId: '8' })
  store.getSystemMang()
  // The empty list and the counter at 1 differ from their initial values, so a plain reset would
  // show.
  store.categoryCodeList = []
  // Saves first, so that there is a record and a kept token for the logout to remove.
  await store.setStorageLoaction()
  await store.setInitMainStore()
  expect(store).toMatchObject({ authorization: '', curFamilyData: {}, systemMang: 1, categoryCodeList: [] })
  expect([kept.size, storage.get('storageLocation'), storage.get('toRefresh')]).toEqual([0, undefined, true])
})
