import { expect, test } from 'vitest'
import { cronToDesc, parseCron } from './cron'

test.each([
  ['* * 8-17 ? * 1,2,3,4,5', '每个工作日 08:00-17:59'],
  ['* * * ? * 6,7', '每个休息日 00:00-23:59'],
  ['* * 8-17 ? * 1,2,3,4,5,6,7', '每天 08:00-17:59'],
  ['* * 8-17 ? * 5,4,3,2,1', '每周 五、四、三、二、一 08:00-17:59'],
  ['* * 9-18 ? * 7,1', '每周 日、一 09:00-18:59'],
  ['* * 9-18 1,15 * ?', '每月 1、15号 09:00-18:59'],
  ['* * 22-1 ? * *', '每天 22:00-01:59'],
  ['* * 8 ? * *', '每天 08:00-23:59'],
  ['', undefined],
])('"%s" reads %s', (period, text) => {
  expect(cronToDesc(period)).toBe(text)
})

test('the days of a period', () => {
  expect(parseCron('* * 7-17 31 * ?')).toEqual({
    startTime: '07:00',
    endTime: '17:59',
    frequency: '2',
    periodDayOfWeek: [],
    periodDayOfMonth: ['31'],
  })
})
