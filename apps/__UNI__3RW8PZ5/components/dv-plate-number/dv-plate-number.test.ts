// @vitest-environment happy-dom
import { http } from '@platform/http'
import { flushPromises, mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { useMainStore } from '@estate/store/main'
import DvPlateNumber from './dv-plate-number.vue'

// Replaces the module by mocks, so nothing is requested and the test decides when the answer
// arrives.
vi.mock('@platform/http')

test('a prefix that comes late leaves alone what was typed', async () => {
  setActivePinia(createPinia())
  useMainStore().cityCode = '440300'
  // Filled in when the promise below is created; until it is called, all three plates wait for
  // their prefix.
  let arrive = (_file: object) => {}
  vi.mocked(http).mockReturnValue(
    new Promise(resolve => (arrive = body => resolve({ status: 200, body } as never))),
  )
  const place = () => mount(DvPlateNumber, { props: { marginBottom: 40, showkKeyboard: 'block' } })
  const [typed, tapped, untouched] = [place(), place(), place()]
  const key = (plate: typeof typed, text: string) =>
    plate
      .findAll('.keys button')
      .find(button => button.text() === text)!
      .trigger('click')
  const shown = (plate: typeof typed) => plate.get('.boxes').text()

  await typed.get('.boxes button').trigger('click')
  await key(typed, '京')
  // Only selects the third box and types nothing, so the prefix may still fill this plate.
  await tapped.findAll('.boxes button')[2]!.trigger('click')
  arrive({ 440300: '粤B' })
  await flushPromises()
  expect([typed, tapped, untouched].map(shown)).toEqual(['京', '粤B', '粤B'])
  // The tap made before the prefix came still holds: the key goes into the third box, behind 粤B.
  await key(tapped, '7')
  expect(tapped.emitted('onKeyboardTap')).toEqual([[{ plates: '粤B7', isNewEngle: false }]])

  // A reset drops what was typed, and the prefix takes its place.
  typed.vm.resetPlate()
  await flushPromises()
  expect(shown(typed)).toBe('粤B')
  // One request serves all three plates and the reset.
  expect(http).toHaveBeenCalledTimes(1)
})
