/*
 * Checks the time wheels against fixed moments: the suggested time, the start position, the range
 * of days and the rows left out as past. The present is passed in as an argument, so no clock has
 * to be faked.
 */
import { expect, test } from 'vitest'
import { readTime, startWheels, timeWheels, usualTime } from './time-wheels'

/**
 * With slashes the text is read as local time, as the wheels do; a date alone with hyphens would
 * be read as UTC.
 */
const at = (text: string) => new Date(text.replace(/-/g, '/'))

// 10:07 plus 30 gives minute 37, rounded up to 40. 23:40 gives minute 70, which `setMinutes`
// carries over into the next day and year.
test.each([
  ['2024-05-23 10:07:42', '2024-05-23 10 40'],
  ['2024-05-23 10:35:00', '2024-05-23 11 05'],
  ['2024-12-31 23:40:00', '2025-01-01 00 10'],
])('at %s the usual time is %s', (now, time) => {
  expect(readTime(usualTime(at(now))).join(' ')).toBe(time)
})

// From 23 May the last day offered is 30 June. It is compared as a day, so 23:00 on it still
// counts.
test.each([
  ['an earlier time', '2024-05-23 09:30:00', '2024-05-23 14 20'],
  ['a later time', '2024-05-24 09:30:00', '2024-05-24 09 30'],
  ['late on the last day', '2024-06-30 23:00:00', '2024-06-30 23 00'],
  ['after the last day', '2024-07-01 00:00:00', '2024-05-23 14 20'],
])('%s', (_, time, values) => {
  expect(startWheels(at(time), at('2024-05-23 14:20:30')).values.join(' ')).toBe(values)
})

test.each([
  ['end of January', '2024-01-31 08:00', '2024-02-29'],
  ['December', '2024-12-05 08:00', '2025-01-31'],
])('days run to the end of next month: %s', (_, now, last) => {
  const { columns } = timeWheels(readTime(at(now)), at(now))
  expect([columns[0]![0]!.value, columns[0]!.at(-1)!.value]).toEqual([now.slice(0, 10), last])
})

test('only today and this hour leave out what is past', () => {
  const now = at('2024-05-23 14:20')
  const rows = (...wanted: [string, string, string]) => {
    const { columns, values } = timeWheels(wanted, now)
    return [columns[1]![0]!.value, columns[2]![0]!.value, values.slice(1).join(':')]
  }
  // Minute 10 is past in the present hour, so the wheel goes to its first row, 20.
  expect(rows('2024-05-23', '14', '10')).toEqual(['14', '20', '14:20'])
  expect(rows('2024-05-23', '15', '10')).toEqual(['14', '00', '15:10'])
  expect(rows('2024-05-24', '14', '10')).toEqual(['00', '00', '14:10'])
  expect(timeWheels(['', '', ''], now).columns[0]![0]!.text).toBe(`05月23日${'\u00a0'.repeat(6)}周四`)
})
