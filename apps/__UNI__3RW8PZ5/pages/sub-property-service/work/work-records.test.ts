/*
 * Checks the wording of planned times for patrols and inspections, complete and with parts
 * missing.
 */
import { expect, test } from 'vitest'
import { patrolTimeText, planTimeText } from './work-records'

test('planned times to the minute, with what is missing', () => {
  // The seconds are cut off, and two non-breaking spaces part the day from the times.
  expect(patrolTimeText({ patrolDate: '2024-05-01', patrolTime: '08:00:00,10:00:00' })).toBe(
    '2024-05-01\u00a0\u00a008:00-10:00',
  )
  // Without times the day stands alone, with no spaces after it.
  expect(patrolTimeText({ patrolDate: '2024-05-01' })).toBe('2024-05-01')
  expect(planTimeText({ planInspectTime: '2024-05-01 08:00至2024-05-01 09:00' })).toBe(
    '2024-05-01 08:00 ~\n2024-05-01 09:00',
  )
  // A text without "至" is taken as the begin, and the end becomes a dash.
  expect(planTimeText({ planInspectTime: '每天' })).toBe('每天 ~\n-')
})
