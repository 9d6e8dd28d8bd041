/*
 * Checks what an extension costs, when it ends and whether it outlasts its place.
 */
import { expect, test } from 'vitest'
import { extendedBy, outlasts } from './extension'

const record = { relType: '2', ruleType: '0', monthlyRent: 150.1, endTime: '2026-01-31 23:59:59' }

// 3 × 15010 cents give 450.30, and 31 April runs on to 1 May. Without `endTime` the record's own
// `expTime` stays.
test('months give the amount to the cent and the new end', () => {
  expect(extendedBy(3, record)).toMatchObject({ monthTime: 3, payment: '450.30', expTime: '2026-05-01' })
  expect(extendedBy(1, { ...record, ruleType: '1' }).payment).toBeUndefined()
  expect(extendedBy(1, { ...record, endTime: undefined, expTime: '2027-01-01' }).expTime).toBe('2027-01-01')
})

// The new end is 2026-03-03; only days are compared, so a place ending at that day's midnight is
// not outlasted.
test('only a rented place ends', () => {
  const extended = extendedBy(1, record)
  expect(outlasts(extended, '2026-03-02 23:59:59')).toBe(true)
  expect(outlasts(extended, '2026-03-03 00:00:00')).toBe(false)
  expect(outlasts({ ...extended, relType: '1' }, '2026-03-02')).toBe(false)
})
