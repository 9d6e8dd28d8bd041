/*
 * Checks when an extension is offered for a car, and which status stands in for an unknown one.
 * The cases start from one car that can be extended and change the day or a single field.
 */
import { expect, test } from 'vitest'
import { isExtendable, statusOf } from './owner-car'

const car = {
  preRegId: '1',
  registerId: '2',
  plateNumber: '闽A12345',
  auditStatus: 2,
  payState: 0,
  expTime: '2026-05-10 23:59:59',
}

// The day is passed in, so the results don't depend on the clock. Statuses come as numbers and as
// text, and both have to work.
test.each([
  ['the day before', car, '2026-05-09', true],
  ['on its last day', car, '2026-05-10', false],
  ['refused', { ...car, auditStatus: '9' }, '2026-05-01', false],
  ['never registered', { ...car, registerId: undefined }, '2026-05-01', false],
  ['with an open bill', { ...car, payState: '1' }, '2026-05-01', false],
])('extension %s', (_, record, today, isOffered) => {
  expect(isExtendable(record, today)).toBe(isOffered)
})

test('an unknown status waits for payment', () =>
  expect(statusOf({ ...car, auditStatus: 7 }).stamp).toBe('common/icon_car_waitpay.png'))
