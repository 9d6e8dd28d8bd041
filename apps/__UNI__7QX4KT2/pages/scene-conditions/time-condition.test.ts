/*
 * Checks the texts for chosen days and a time, and that a time survives being stored in a trigger
 * and read back.
 */
import { expect, test } from 'vitest'
import { repeatText, timeOf, timeText, toTimeTrigger, type DayTime } from './time-condition'

// Midnight and noon are the edges: hour 0 stays 00 with AM, hour 12 stays 12 with PM. Days given
// as 3, 1 are still named Monday first.
test.each<[days: number[], time: DayTime, repeat: string, shown: string, text: string]>([
  [[], [7, 0], '仅限一次', '07:00AM', '上午07:00:00执行'],
  [[3, 1], [18, 30], '每周一,周三执行', '06:30PM', '周一,周三下午18:30:00执行'],
  [
    [1, 2, 3, 4, 5, 6, 7],
    [12, 5],
    '每周一,周二,周三,周四,周五,周六,周日执行',
    '12:05PM',
    '每天下午12:05:00执行',
  ],
  [[7], [0, 15], '每周日执行', '00:15AM', '周日上午00:15:00执行'],
])('days %o at %o', (days, time, repeat, shown, text) => {
  expect([repeatText(days), timeText(time)]).toEqual([repeat, shown])
  const trigger = toTimeTrigger(days, time)
  expect(trigger.conditionDescribe).toBe(text)
  expect(trigger.when).toEqual([...days].sort())
  expect(timeOf(trigger)).toEqual(time)
})
