// @vitest-environment happy-dom
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { nextTick } from 'vue'
import { useMainStore } from '../store/main'
import { useCommonDevice } from './use-common-device'
import { userHistory } from './user-history'

// Search texts outlive a Pinia instance, so both the storage and the store are renewed; otherwise
// one test's texts would turn up in the next. User 12 and project 34 are the starting point for
// each test.
beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
  useMainStore().$patch({ userId: '12', projectId: '34' })
})

test('search texts: no repetition, the last ten, oldest first', () => {
  const { historyAdd, historyClear, searchHistoryList } = userHistory('repair')
  // The empty text is not kept, and the second 'a' leaves the first in its place: moving it to the
  // end would give b, a.
  for (const text of ['', 'a', 'b', 'a']) historyAdd(text)
  expect(searchHistoryList.value).toEqual(['a', 'b'])
  // Nine more texts after a and b make eleven, one above the limit, so the oldest, 'a', drops out.
  for (let number = 1; number <= 9; number++) historyAdd(String(number))
  expect(searchHistoryList.value).toEqual(['b', '1', '2', '3', '4', '5', '6', '7', '8', '9'])
  // With a text only that entry goes; without arguments the whole list does.
  historyClear(false, '2')
  expect(searchHistoryList.value).toHaveLength(9)
  expect(searchHistoryList.value).not.toContain('2')
  historyClear()
  expect(searchHistoryList.value).toEqual([])
})

test('each user, project and screen has search texts of its own, which last', async () => {
  const history = userHistory('repair')
  history.historyAdd('漏水')
  useMainStore().projectId = '35'
  const other = userHistory('repair')
  other.historyQuery()
  expect(other.searchHistoryList.value).toEqual([])
  // This history was made under project 34 and still writes there after the switch to 35, which is
  // why '停电' is expected among the restored texts below.
  history.historyAdd('停电')
  // Gives the change time to reach the storage before a new Pinia reads it back.
  await nextTick()

  setActivePinia(createPinia())
  useMainStore().$patch({ userId: '12', projectId: '34' })
  const restored = userHistory('repair')
  restored.historyQuery()
  expect(restored.searchHistoryList.value).toEqual(['漏水', '停电'])
})

test('devices: most used first, known by their serial number', () => {
  const { commonDeviceAdd, commonDeviceList } = useCommonDevice()
  const door = (sn: string, deviceName = sn) => ({
    deviceId: `id-${sn}`,
    sn,
    deviceName,
    localRoomNo: deviceName,
  })
  commonDeviceAdd(door('a'))
  commonDeviceAdd(door('b', '东门'))
  // The same serial number under a new name counts as a second use, and the newer name replaces
  // the old one.
  commonDeviceAdd(door('b', '新东门'))
  // A device without an id is not counted, so 'a' stays at one use and sorts behind 'b'.
  commonDeviceAdd({ ...door('a'), deviceId: '' })
  expect(commonDeviceList.value).toMatchObject([
    { sn: 'b', useNumber: 2, deviceName: '新东门', localRoomNo: '新东门' },
    { sn: 'a', useNumber: 1 },
  ])
})
