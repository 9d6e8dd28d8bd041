// @vitest-environment happy-dom
import { host, type PickedMedia } from '@platform/host'
import { pageKey } from '@platform/page'
import { hideToast, shownToast } from '@platform/toast'
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { reactive } from 'vue'
import type { PickedFile } from '@estate/common/api/file/file'
import { useMainStore } from '@estate/store/main'
import { uploadPendingFiles } from '../picked-files'
import DvImagePicker from './dv-image-picker.vue'

const { device } = host
/**
 * A small picture unless `more` says otherwise; its fields override the defaults.
 */
const taken = (path: string, more: Partial<PickedMedia> = {}): PickedMedia => ({
  path,
  size: 1000,
  type: 'image',
  ...more,
})

beforeEach(() => {
  // The toast is shared between tests, so one left over from an earlier test would be read as the
  // result of the next.
  hideToast()
  setActivePinia(createPinia())
  useMainStore().staffName = '陈建国'
  // The prefix shows in the list whether the compressed file or the picked one was added.
  vi.spyOn(device, 'compressImage').mockImplementation(async path => taken(`small ${path}`))
  vi.spyOn(device, 'compressVideo').mockImplementation(async path => taken(`small ${path}`))
})

async function add(props: Record<string, unknown>) {
  const picker = mount(DvImagePicker, {
    props: { sourceType: ['camera'], ...props },
    global: { provide: { [pageKey as symbol]: undefined } },
  })
  // With the camera as the default source here, one tap leads straight to the device call; the
  // flush lets the mocked steps after it finish.
  await picker.get('[aria-label=添加]').trigger('click')
  await flushPromises()
  return picker
}

test('pictures below 10 MiB join the list up to its limit, with name, time and place', async () => {
  // Months count from 0, so 4 is May. The fixed moment is a Wednesday, which the water mark below
  // spells out.
  vi.useFakeTimers({ now: new Date(2024, 4, 22, 9, 5) })
  vi.spyOn(device, 'position').mockResolvedValue({ latitude: 22.5, longitude: 114 })
  // More pictures come back than were asked for. The first is exactly 10 × 1024 × 1024 bytes and
  // is refused, the second is one byte smaller and passes, and the last finds the list full.
  const choose = vi
    .spyOn(device, 'chooseImages')
    .mockResolvedValue([
      taken('a', { size: 10485760 }),
      taken('b', { size: 10485759 }),
      taken('c'),
      taken('d'),
    ])
  const allow = vi.spyOn(device, 'requestPermission').mockResolvedValue('granted')
  // The picker adds to this very array, so the test reads the result from it.
  const imageList = reactive<PickedFile[]>([{ url: 'old', type: 'image', upload: true }])
  const picker = await add({ imageList, waterMark: true })

  expect(allow.mock.calls).toEqual([['camera'], ['location']])
  // One of three places is taken, which leaves two.
  expect(choose).toHaveBeenCalledWith({ count: 2, source: 'camera' })
  expect(shownToast.value?.text).toBe('请选择小于 10M 的图片')
  expect(imageList.map(({ url }) => url)).toEqual(['old', 'small b', 'small c'])
  expect(imageList[1]).toMatchObject({
    waterMark: '陈建国\u00A02024-05-22 09:05:00\u00A0周三',
    location: { lat: 22.5, lon: 114 },
  })
  expect(picker.find('[aria-label=添加]').exists()).toBe(false)
  vi.useRealTimers()
})

// A video may run slightly over the limit: 20.1 seconds still pass, 20.2 don't.
test.each([
  [20.1, 1],
  [20.2, 0],
])('a video of %f seconds with a limit of 20', async (duration, count) => {
  vi.spyOn(device, 'chooseVideo').mockResolvedValue(taken('a', { duration }))
  const videoList = reactive<PickedFile[]>([])
  await add({ fileType: 'video', videoList })
  expect(videoList).toHaveLength(count)
  expect(shownToast.value?.text).toBe(count ? '上传视频中' : '请选择小于 20秒 的视频')
})

test('a second tap while something is picked or made ready does nothing; giving up says nothing', async () => {
  // A placeholder until the promise below hands over its `reject`, which lets the test decide when
  // the choice is given up.
  let giveUp = (_reason: Error) => {}
  const choose = vi
    .spyOn(device, 'chooseImages')
    .mockReturnValue(new Promise((_resolve, reject) => (giveUp = reject)))
  const picker = await add({})
  // The tap inside `add` is still waiting for its pictures, so this one must not reach the device.
  await picker.get('[aria-label=添加]').trigger('click')
  expect(choose).toHaveBeenCalledTimes(1)
  giveUp(new Error('cancel'))
  await flushPromises()
  expect(shownToast.value).toBeUndefined()
  // Giving up has to free the button again. The mock returns the same promise, rejected by now, so
  // this choice ends at once as well.
  await picker.get('[aria-label=添加]').trigger('click')
  await flushPromises()
  expect(choose).toHaveBeenCalledTimes(2)
})

test('what is still being made ready is uploaded with the rest', async () => {
  let isReady = (_picture: PickedMedia) => {}
  vi.spyOn(device, 'chooseImages').mockResolvedValue([taken('a')])
  vi.spyOn(device, 'compressImage').mockReturnValue(new Promise(resolve => (isReady = resolve)))
  // Reading the file fails, so the upload can only end with `false`; what matters is which path it
  // tried to read.
  const read = vi.spyOn(globalThis, 'fetch').mockRejectedValue(new Error('gone'))
  const imageList = reactive<PickedFile[]>([])
  await add({ imageList })
  // The upload starts while the picture is still being compressed, and the path arrives only
  // afterwards. That `fetch` gets this path shows that the upload waited for it.
  const upload = uploadPendingFiles(imageList)
  isReady(taken('gone'))
  expect(await upload).toBe(false)
  expect(read).toHaveBeenCalledWith('gone')
})
