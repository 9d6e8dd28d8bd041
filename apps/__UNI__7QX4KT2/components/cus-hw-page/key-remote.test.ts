// @vitest-environment happy-dom
import { setPageTable, start, topPage } from '@platform/navigation'
import { pageKey } from '@platform/page'
import { shownToast } from '@platform/toast'
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { irRemoteTypes } from './appliances'
import KeyRemote from './key-remote.vue'
import { codeByte, type IrKeyEntry } from './keys'
import type { RemoteMode } from './remote-hint.vue'

beforeEach(() => {
  vi.useFakeTimers()
  shownToast.value = undefined
  setPageTable({ pages: [{ path: 'page' }], tabs: [], component: () => ({}) })
  start('page')
})

function remoteOf(applianceType: number, type?: RemoteMode, currStudyKey?: string) {
  const appliance = irRemoteTypes[applianceType]!
  return mount(KeyRemote, {
    props: { appliance, type, currStudyKey },
    global: { provide: { [pageKey as symbol]: topPage() } },
  })
}
const codes = (events: unknown[][] = []) => events.map(([key]) => codeByte(key as IrKeyEntry))

test.each([
  [2, '上', 0x0b],
  [2, '首页', 0x05],
  [3, '确认', 0x0b],
  [3, '#', 0x28],
  [7, '首页', 0x0b],
  [7, '0', 0x16],
  [8, '音量-', 0x0a],
])('remote %i sends for "%s" the code %i', async (type, key, code) => {
  const remote = remoteOf(type)
  await remote.get('[aria-label=数字]').trigger('click')
  await remote.get(`[aria-label="${key}"]`).trigger('click')
  expect(codes(remote.emitted('toControlBtn'))).toEqual([code])
})

test.each([
  [3, '电视电源'],
  [3, '主页'],
  [7, '静音'],
  [8, '主页'],
])('on remote %i "%s" has no function', async (type, caption) => {
  const remote = remoteOf(type)
  const column = remote.findAll('.row > div').find(part => part.text().includes(caption))!
  await column.get('button.dis').trigger('click')
  expect(shownToast.value?.text).toBe('暂不支持')
  expect(remote.emitted('toControlBtn')).toBeUndefined()
})

test('while keys are learned, a long press chooses one, and the pad shows with its own keys', async () => {
  const remote = remoteOf(2, 'study')
  const volume = remote.get('[aria-label="音量+"]')
  await volume.trigger('pointerdown')
  vi.advanceTimersByTime(300)
  await volume.trigger('pointerup')
  vi.advanceTimersByTime(1000)
  expect(remote.emitted('longpressKey')).toBeUndefined()

  await remote.setProps({ currStudyKey: '0' })
  expect(remote.get('[aria-label="0"]').classes()).toContain('on')
  await remote.get('[aria-label="5"]').trigger('pointerdown')
  vi.advanceTimersByTime(500)
  expect(codes(remote.emitted('longpressKey'))).toEqual([0x14])

  await remote.setProps({ currStudyKey: 'dianyuan' })
  expect(remote.find('.pad').exists()).toBe(false)
})
