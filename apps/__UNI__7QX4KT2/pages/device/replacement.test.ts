/*
 * Checks which answers count as the end of a replacement, and the text shown for each success.
 */
import { expect, test } from 'vitest'
import { deviceOutcome, gatewayOutcome } from './replacement'

const names = { newDeviceName: '新开关', oldDeviceName: '客厅开关' }

// The time may be a text or a timestamp, and without one the label is left out.
test.each([
  ['2025-03-01 15:30:00', '下午 15:30 新开关替换客厅开关成功'],
  [new Date(2025, 2, 1, 12, 10).getTime(), '上午 12:10 新开关替换客厅开关成功'],
  [undefined, '新开关替换客厅开关成功'],
])('a replacement that ended at %s', (finishTime, text) => {
  expect(deviceOutcome({ code: 1, finishTime, ...names })).toEqual({ isDone: true, text })
})

// Codes 0 and 2 are failed endings; -1, 7 and a missing answer leave the outcome undefined.
test('only an ending ends the wait', () => {
  expect([-1, 0, 1, 2, 7].map(code => deviceOutcome({ code })?.isDone)).toEqual([
    undefined,
    false,
    true,
    false,
    undefined,
  ])
  expect(deviceOutcome()).toBeUndefined()
  expect(gatewayOutcome({ replaceStatus: 'inProgress' })).toBeUndefined()
  expect(gatewayOutcome({ replaceStatus: 'timeout' })?.isDone).toBe(false)
})
