import { expect, test } from 'vitest'
import { momentOf } from './days'

test.each([
  [new Date(2026, 2, 4, 5, 6, 7).getTime(), '2026-03-04 05:06:07'],
  ['2026-03-04T05:06:07.123', '2026-03-04 05:06:07'],
  [undefined, ''],
  [NaN, ''],
])('the moment of %s reads "%s"', (time, text) => expect(momentOf(time)).toBe(text))
