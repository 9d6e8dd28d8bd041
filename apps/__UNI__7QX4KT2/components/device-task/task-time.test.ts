/*
 * Checks the week and time texts of `task-time` on fixed inputs, so the current time plays no
 * part.
 */
import { expect, it } from 'vitest'
import { hoursText, minutesAndSeconds, secondsOf, toggleDay, weekText } from './task-time'

it('keeps the days of a week in the order of the buttons', () => {
  const monday = toggleDay('', 1)
  // Adding 7 to '1' gives '7,1' and not '1,7', because the result is filtered from
  // `weekPickerDays`, where 7 comes first.
  expect([monday, toggleDay(monday, 7), toggleDay('7,1', 7), toggleDay('1', 1)]).toEqual([
    '1',
    '7,1',
    '1',
    '',
  ])
  expect([weekText('7,1,3'), weekText(''), weekText()]).toEqual([
    '星期日、星期一、星期三',
    '仅一次',
    '仅一次',
  ])
})

it('writes times', () => {
  expect([hoursText(5400), hoursText('600'), hoursText()]).toEqual(['01时30分', '00时10分', '00时00分'])
  expect([minutesAndSeconds(90), minutesAndSeconds(3600), minutesAndSeconds('2')]).toEqual([
    ['01', '30'],
    ['60', '00'],
    ['00', '02'],
  ])
  expect(secondsOf('08:30:05')).toBe(30605)
})
