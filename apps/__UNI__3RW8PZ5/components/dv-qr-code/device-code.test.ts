/*
 * Checks which scanned labels are accepted and which id and type are read from them. In the table
 * no rules are given, so the purpose decides which types pass; in the last test the rules take the
 * place of that check.
 */
import { expect, test } from 'vitest'
import { acceptedCode } from './device-code'

// In the longest label "width" and "subtype" also contain "id" and "type" and stand later, yet the
// exact names win. "deviceid" and "qrtype" serve because no exact name is there.
test.each([
  ['DEVICE_WORK', 'id=12&type=FACILITY_SPACE', { id: '12', type: 'FACILITY_SPACE' }],
  ['DEVICE_WORK', 'id=12&type=INSPECTION_POINT', undefined],
  ['MAINTAIN', 'id=12&type=FACILITY_SPACE', undefined],
  ['MAINTAIN', 'type=DEVICE_INFO&id=7', { id: '7', type: 'DEVICE_INFO' }],
  ['INSPECTION', 'https://estate.test/d?id=5&type=DEVICE_INFO', { id: '5', type: 'DEVICE_INFO' }],
  ['INSPECTION', 'id=5&type=DEVICE_INFO&width=3&subtype=x', { id: '5', type: 'DEVICE_INFO' }],
  ['INSPECTION', 'deviceid=5&qrtype=DEVICE_INFO', { id: '5', type: 'DEVICE_INFO' }],
  ['INSPECTION', 'no=5&type=DEVICE_INFO', undefined],
  ['OTHER', 'id=5&type=DEVICE_INFO', undefined],
])('for %s the code %s', (purpose, text, code) => {
  expect(acceptedCode(text, purpose)).toEqual(code)
})

test('rules decide alone, whether the value came as text or as number', () => {
  const rules = { id: 88 }
  expect(acceptedCode('id=88&type=ANY', 'MAINTAIN', { rules })).toEqual({ id: '88', type: 'ANY' })
  expect(acceptedCode('id=89&type=DEVICE_INFO', 'MAINTAIN', { rules })).toBeUndefined()
})
