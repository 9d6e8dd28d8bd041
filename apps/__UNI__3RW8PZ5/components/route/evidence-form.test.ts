// @vitest-environment happy-dom
import { open, setPageTable, start } from '@platform/navigation'
import { shownToast } from '@platform/toast'
import AppView from '@platform/ui/app-view.vue'
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { h } from 'vue'
import type { PickedFile } from '@estate/common/api/file/file'
import { makeEstateResult } from '@estate/common/api/request'
import { uploadPendingFiles } from '../picked-files'
import DvImagePicker from '../dv-image-picker/dv-image-picker.vue'
import EvidenceForm from './evidence-form.vue'

// Without a factory every export becomes an empty mock, so no file is really sent; `beforeEach`
// gives the upload its result.
vi.mock('../picked-files')
vi.mock('../select-property-service-type/select-property-service-type.vue', () => ({
  default: { render: () => undefined },
}))

const upload = vi.mocked(uploadPendingFiles)
const save = vi.fn()
const refreshed = vi.fn()
let app: ReturnType<typeof mount>

/**
 * Moves the fake clock and lets waiting promises settle. With 0 seconds it only flushes what is
 * already due.
 */
const passes = (seconds = 0) => vi.advanceTimersByTimeAsync(seconds * 1000)
async function submit() {
  app
    .findAll('button')
    .find(button => button.text() === '提交')!
    .element.click()
  await passes()
}

/**
 * Mounts the form on top of another page, as its opener would. `config` may be a promise, which
 * lets a test hold back the answer about what the point demands.
 */
async function show(config: object | Promise<object> = {}, isQualified = true) {
  const props = {
    isQualified,
    loadConfig: async () => makeEstateResult('', await config, true),
    videoSeconds: 60,
    serviceLabel: '服务类型',
    loadServices: async () => makeEstateResult('', [], true),
    save,
  }
  const component = { setup: () => () => h(EvidenceForm, props) }
  // The page `below` gives the form something to return to, and lets a test see that the form has
  // closed.
  setPageTable({
    pages: [{ path: 'below' }, { path: 'form' }],
    tabs: [],
    component: path => (path === 'form' ? component : { render: () => h('p') }),
  })
  start('below')
  app = mount(AppView, { props: { tabs: [] } })
  open('form', { events: { refresh: refreshed } })
  await passes()
}

// The results are set anew because single tests replace them; a refusal would otherwise reach into
// the next test.
beforeEach(() => {
  vi.useFakeTimers()
  vi.clearAllMocks()
  upload.mockResolvedValue(true)
  save.mockResolvedValue(makeEstateResult('', undefined, true))
})
afterEach(() => app.unmount())

// Both 1 and "1" count as a demand. The last case reports a problem, so the message asks for the
// video although `normalTakeDesc` is set as well. No upload may start before the checks have
// passed.
test.each([
  [{ normalTakeDesc: '1', expTakeDesc: 2 }, true, '请完善问题描述后再提交'],
  [{ normalTakePhoto: 1 }, true, '请上传至少一张图片！'],
  [{ expTakeVideo: 1, normalTakeDesc: 1 }, false, '请上传视频！'],
])('evidence that is missing is named (%#)', async (config, isQualified, message) => {
  await show(config, isQualified)
  await submit()
  expect([shownToast.value?.text, upload.mock.calls.length]).toEqual([message, 0])
})

// The single press on submit waits for the answer and then saves by itself. The photo demanded is
// one for a qualified point, so it doesn't stop this problem.
test('evidence is not asked for before it is known what the point demands', async () => {
  let answer = (_config: object) => {}
  await show(new Promise(resolve => (answer = resolve)), false)
  await submit()
  expect(save).not.toHaveBeenCalled()
  answer({ normalTakePhoto: 1 })
  await passes()
  expect(save).toHaveBeenCalledOnce()
})

// Choosing the first radio button makes the service a required field.
test('a problem needs the service of the order that is to be raised', async () => {
  await show({}, false)
  await app.findAll('[role=radio]')[0]!.trigger('click')
  await submit()
  expect(shownToast.value?.text).toBe('请完善服务类型后再提交')
})

test('slow uploads are given up for now; the next try sends no file twice, and the opener hears of it', async () => {
  await show()
  const list = app.getComponent(DvImagePicker).props('imageList') as PickedFile[]
  // The mocked upload fills in nothing, so the file carries its `netWorkUrl` from the start.
  list.push({ url: 'a', type: 'image', upload: false, netWorkUrl: '/a.jpg' })
  let finish = (_isDone: boolean) => {}
  // Only the first upload hangs. A second call would get true at once and lead to a save, so the
  // counts of 1 and 0 below prove that the next try waits for the same upload.
  upload.mockReturnValueOnce(new Promise(resolve => (finish = resolve)))
  await submit()
  // After 30 seconds the user is told to try again, while the upload itself goes on.
  await passes(30)
  expect(shownToast.value?.text).toBe('网络连接异常，请重新提交')
  await submit()
  expect([upload.mock.calls.length, save.mock.calls.length]).toEqual([1, 0])
  finish(true)
  await passes()
  expect(save.mock.calls).toEqual([[expect.objectContaining({ description: '', pictures: ['/a.jpg'] })]])
  expect(refreshed).toHaveBeenCalledWith(true)
  // The form's text is gone, so the page has closed after the save.
  expect(app.text()).not.toContain('检查结果')
})

test('a refused result keeps the page; leaving it still has the opener look again', async () => {
  save.mockResolvedValue(makeEstateResult('网络连接失败'))
  await show()
  await submit()
  expect([shownToast.value?.text, refreshed.mock.calls]).toEqual(['网络连接失败', []])
  // Starting afresh from `below` removes the form. The opener then hears false, where a successful
  // save tells it true.
  start('below')
  expect(refreshed.mock.calls).toEqual([[false]])
})
