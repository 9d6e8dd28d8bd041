/*
 * Checks the label of a credential and the lines on when a temporary password works.
 */
import { expect, it } from 'vitest'
import { credentialText, validityLines } from './credentials'

const record = { id: '1', passwordType: '3', effectiveTime: '2026-03-02 08:00:00', expirationTime: 'later' }

it('names credentials by their number', () => {
  expect(credentialText({ ...record, passwordId: 3 })).toBe('3')
  expect(credentialText({ ...record, passwordId: 3, passwordName: '奶奶' })).toBe('3(奶奶)')
})

it('tells when a temporary password opens the lock', () => {
  // The mixed day codes match because both sides are compared as strings. `slice(2)` skips the
  // start and end lines, which both kinds share.
  const weekly = { isRepeated: true, weekendDays: [1, '3', 7], periodStart: '08:00', periodEnd: '10:00' }
  expect(validityLines({ ...record, ...weekly }).slice(2)).toEqual([
    '可使用星期：星期一,星期三,星期日',
    '时间段：08:00-10:00',
  ])
  expect(validityLines({ ...record, repeatCount: 5 }).slice(2)).toEqual(['使用次数：5次'])
})
