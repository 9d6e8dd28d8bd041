/*
 * Checks that `momentOf` brings time stamps, zoned texts and local texts to one local form.
 */
import { expect, test } from 'vitest'
import { momentOf } from './days'

// A text of 13 digits counts as a time stamp, while a span matches no pattern and stays whole;
// `NaN` counts as no time.
test.each([
  [new Date(2026, 2, 4, 5, 6, 7).getTime(), '2026-03-04 05:06:07'],
  [String(new Date(2026, 2, 4, 5, 6, 7).getTime()), '2026-03-04 05:06:07'],
  ['2026-03-04T05:06:07.123', '2026-03-04 05:06:07'],
  [new Date(2026, 2, 4, 5, 6, 7).toISOString(), '2026-03-04 05:06:07'],
  ['2026-03-04T05:06:07.000+0530', momentOf(Date.UTC(2026, 2, 3, 23, 36, 7))],
  ['2026-03-04 05:06:07-08:00', momentOf(Date.UTC(2026, 2, 4, 13, 6, 7))],
  ['2026-03-04', '2026-03-04'],
  ['2026-03-04 08:00 ~ 2026-03-05 09:00', '2026-03-04 08:00 ~ 2026-03-05 09:00'],
  [undefined, ''],
  [NaN, ''],
])('the moment of %s reads "%s"', (time, text) => expect(momentOf(time)).toBe(text))
