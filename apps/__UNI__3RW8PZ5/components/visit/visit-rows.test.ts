/*
 * Checks the texts for the time of a visit and for a masked phone number.
 */
import { expect, test } from 'vitest'
import { maskPhone, visitTimeText } from './visit-rows'

const times = { startTime: '2026-05-06 08:30:00', endTime: '2026-06-06 17:59:59' }

// With a period, hours 8-17 read 08:00-17:59, as the last hour counts in full.
test.each([
  [times, '2026-05-06 08:30 ~\n2026-06-06 17:59'],
  [{ ...times, period: '* * 8-17 ? * 1,2,3,4,5' }, '每个工作日 08:00-17:59\n2026-05-06~2026-06-06'],
  [{}, ''],
])('the time of a visit, %o', (visit, text) => {
  expect(visitTimeText(visit)).toBe(text)
})

test('a number shows its first three and last four digits', () => {
  expect(maskPhone('13712340001')).toBe('137****0001')
})
