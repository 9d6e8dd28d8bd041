/*
 * Checks the texts and query ranges made from times, and the memory of the storage card's reader.
 * Local dates are used for both input and expectation, so the results don't depend on the time
 * zone.
 */
import { host } from '@platform/host'
import { expect, test, vi } from 'vitest'
import { alarmQuery, lastDays } from './alarms'
import { clock, minutes, recordingRow, wholeMonth } from './recordings'
import { useStorageCard } from './use-storage-card'

test('times and lengths', () => {
  const startTime = new Date(2024, 1, 3, 7, 5).getTime()
  // 6,009,999 ms are 6009 whole seconds, the rest is dropped: 100 minutes and 9 seconds.
  const row = recordingRow({ startTime: String(startTime), stopTime: String(startTime + 6_009_999), id: 'a' })
  expect(row).toEqual({
    recording: { startTime, stopTime: startTime + 6_009_999, id: 'a' },
    time: '07:05',
    duration: '100’09',
  })
  // 90,061 seconds are 25:01:01, but clock starts again after 24 hours, while minutes go on past
  // 60.
  expect([minutes(6009), clock(90_061)]).toEqual(['100:09', '01:01:01'])
  expect(wholeMonth('2024-02')).toEqual({ beginTime: '20240201000000', endTime: '20240229235959' })
})

test('alarms are asked for a whole day, of one type or of all', () => {
  const types = (...chosen: number[]) => alarmQuery('7', '2024-02-03', chosen).alarmType
  expect([types(), types(1), types(0, 1)]).toEqual([null, '1', null])
  // Six days back from 2 March crosses 29 February, so the first day is the 25th.
  const days = lastDays(new Date(2024, 2, 2, 12).getTime())
  expect([days[0], days[6]]).toEqual([
    { day: '2024-02-25', weekday: '日' },
    { day: '2024-03-02', weekday: '六' },
  ])
})

test('a card that does not answer is asked again, one that has told a day is not', async () => {
  let list: object = { success: false }
  // The answer reads the list anew at each call, so replacing it changes what the card says next.
  const action = vi.fn(({ method }, answer) =>
    answer(method === 'scardstate' ? { success: true, data: [{ status: 0 }] } : list),
  )
  vi.spyOn(host, 'plugin').mockReturnValue({ action })
  const card = useStorageCard(() => 'serial')
  expect(await card.readDay('2024-02-03')).toEqual({ success: false })
  list = { success: true }
  expect(await card.readDay('2024-02-03')).toMatchObject({ success: true, data: [] })
  action.mockClear()
  await card.readDay('2024-02-03')
  expect(action).not.toHaveBeenCalled()
})
