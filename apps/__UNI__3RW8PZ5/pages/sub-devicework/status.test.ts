import { expect, test } from 'vitest'
import { deviceStatusColor, deviceStatusText, isFacilitySpaceNormal, roomDeviceColor } from './status'

test.each([
  ['1', '正常运行', '#4C8FEC', '#323232'],
  ['2', '离线', '#FCA626', '#FCA626'],
  ['3', '告警中', '#F26B6B', '#F26B6B'],
  ['5', '', '#39B54A', '#39B54A'],
  [3, '', '#4C8FEC', '#4C8FEC'],
  [undefined, '', '#4C8FEC', '#4C8FEC'],
])('status %o', (code, text, colour, inRoom) => {
  expect([deviceStatusText(code), deviceStatusColor(code), roomDeviceColor(code)]).toEqual([
    text,
    colour,
    inRoom,
  ])
})

test.each([
  [1, true],
  ['1', true],
  [0, false],
  ['', false],
  [undefined, false],
])('a room with the status %o', (facilitySpaceStatus, expected) => {
  expect(isFacilitySpaceNormal({ facilitySpaceStatus })).toBe(expected)
})
