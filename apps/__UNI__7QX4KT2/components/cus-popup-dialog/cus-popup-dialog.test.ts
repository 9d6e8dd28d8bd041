// @vitest-environment happy-dom
import { setPageTable, start, topPage } from '@platform/navigation'
import { shownToast } from '@platform/toast'
import PageFrame from '@platform/ui/page-frame.vue'
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ask, saveName } from './ask'

let frame: ReturnType<typeof mount>

beforeEach(() => {
  setPageTable({
    pages: [{ path: 'page', ownBar: true }],
    tabs: [],
    component: () => ({ render: () => null }),
  })
  start('page')
  frame = mount(PageFrame, { props: { page: topPage()!, hidden: false }, attachTo: document.body })
})
afterEach(() => frame.unmount())

const field = () => document.querySelector('input')!
function type(text: string) {
  field().value = text
  field().dispatchEvent(new Event('input'))
}
async function press(label: string) {
  ;[...document.querySelectorAll('button')].find(button => button.textContent!.trim() === label)!.click()
  await flushPromises()
}

test('an input dialog refuses an empty text and one that fails the check, and starts afresh each time', async () => {
  const hasOtherCheck = vi.fn((text: string) => text !== 'taken')
  const answered = vi.fn()
  ask({ isInput: true, inputValue: 'lamp', hasOtherCheck }).then(answered)
  await flushPromises()
  expect(field().value).toBe('lamp')

  type('')
  await press('确定')
  expect(shownToast.value?.text).toBe('输入内容不可为空')
  expect(hasOtherCheck).not.toHaveBeenCalled()

  type('taken')
  await press('确定')
  expect(field().value).toBe('taken')
  expect(answered).not.toHaveBeenCalled()

  type(' ')
  await press('确定')
  expect(answered).toHaveBeenCalledWith(' ')

  ask({ isInput: true, inputValue: 'ceiling lamp' })
  await flushPromises()
  expect([...document.querySelectorAll('input')].at(-1)!.value).toBe('ceiling lamp')
})

test('a question gives true when confirmed, else nothing, also when the page goes', async () => {
  const confirmed = ask({ desc: 'sure?' })
  await flushPromises()
  await press('确定')
  expect(await confirmed).toBe(true)

  const cancelled = ask({ cancelBtnText: 'no' })
  await flushPromises()
  await press('no')
  expect(await cancelled).toBeUndefined()

  const dismissed = ask({})
  await flushPromises()
  topPage()!.popups[0]!.close()
  expect(await dismissed).toBeUndefined()

  const left = ask({})
  await flushPromises()
  frame.unmount()
  expect(await left).toBeUndefined()
})

test.each([
  [{}, ['取消', '确定']],
  [{ isOnceComfirmBtn: true }, ['确定']],
  [{ isOnceCancelBtn: true }, ['取消']],
  [{ isOnceComfirmBtn: true, isOnceCancelBtn: true }, []],
  [{ hasBtn: false }, []],
])('buttons of %o', async (options, labels) => {
  ask({ title: '', ...options })
  await flushPromises()
  const dialog = document.querySelector('[role=dialog]')!
  expect(dialog.querySelector('h2')!.textContent).toBe('标题')
  expect([...dialog.querySelectorAll('button')].map(button => button.textContent!.trim())).toEqual(labels)
})

test('a name that could not be saved is there to be sent again', async () => {
  const save = vi.fn().mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  const saved = saveName('lamp', save)
  await flushPromises()
  type('ceiling lamp')
  await press('确定')
  expect([...document.querySelectorAll('input')].at(-1)!.value).toBe('ceiling lamp')
  ;[...document.querySelectorAll('button')].findLast(button => button.textContent!.trim() === '确定')!.click()
  expect(await saved).toBe(true)
  expect(save.mock.calls).toEqual([['ceiling lamp'], ['ceiling lamp']])
})
