// @vitest-environment happy-dom
import { pageKey } from '@platform/page'
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import Wheels from '../wheels.vue'
import DvDateTimeSelectPicker from './dv-date-time-select-picker.vue'

beforeEach(() => void vi.useFakeTimers())

function place(currentDateTime: string) {
  const picker = mount(DvDateTimeSelectPicker, {
    props: { currentDateTime, minDateTime: '2024-01-15 00:00', maxDateTime: '2026-08-20 00:00' },
    global: { provide: { [pageKey as symbol]: undefined } },
  })
  // Looked up at each call, so that a test gets the wheels as they are mounted at that moment.
  const wheels = () => picker.findComponent(Wheels)
  return {
    picker,
    turn: (...values: number[]) => wheels().vm.$emit('turn', values),
    values: () => wheels().props('values'),
    async choose() {
      const days: string[] = []
      picker.vm.open({ confirmEvent: day => days.push(day) })
      await vi.advanceTimersByTimeAsync(200)
      return { days, confirm: () => wheels().vm.$emit('confirm') }
    },
  }
}

test('an untouched picker gives its start value as it came', async () => {
  // This day lies before the lower bound, so the wheels stand on 2024-12-31. The confirmation
  // still gives the start value without its time, because no wheel was turned.
  const { days, confirm } = await place('2023-12-31 08:00').choose()
  confirm()
  expect(days).toEqual(['2023-12-31'])
})

test('a wheel whose row has gone stands on the first one, and that is chosen', async () => {
  const { choose, turn, values } = place('2024-01-31')
  const { days, confirm } = await choose()
  // February 2024 ends on the 29th, so the row 31 is gone.
  turn(2024, 2, 31)
  await vi.advanceTimersByTimeAsync(50)
  expect(values()).toEqual([2024, 2, 1])
  turn(2024, 2, 9) // too soon after the turn before
  await vi.advanceTimersByTimeAsync(50)
  // The 9th is a row of this month; it is refused only because 50 ms is less than the gap of 100
  // ms between turns.
  expect(values()).toEqual([2024, 2, 1])
  confirm()
  expect(days).toEqual(['2024-02-01'])
})

test('new bounds move the day into them', async () => {
  const { picker, choose, values } = place('2024-01-20')
  const { days, confirm } = await choose()
  // The year 2024 and January drop out, so those wheels go to 2025 and March, while the 20th is
  // still offered. New bounds also replace the chosen day, so no turn is needed before confirming.
  await picker.setProps({ minDateTime: '2025-03-10 00:00' })
  expect(values()).toEqual([2025, 3, 20])
  confirm()
  expect(days).toEqual(['2025-03-20'])
})
