/*
 * Checks which covers are derived from the points present, how their opening is computed, and when
 * a direction turns into a stop.
 */
import { expect, it } from 'vitest'
import type { DataPoint } from '@home/store/types'
import { coverKinds, coversOf, settle } from './cover-kinds'

const covers = (kind: string, values: Record<number, number>, productId?: string) =>
  coversOf(
    coverKinds[kind]!,
    dpid => (dpid in values ? ({ dpid, value: values[dpid as number] } as DataPoint) : undefined),
    productId,
  ).map(({ command, position, opening }) => [command, position, opening])

it('finds the covers and how far open they are', () => {
  expect(covers('curtain', { 1: 1, 2: 70 })).toEqual([[1, 2, 70]])
  // Point 4 or 5 is enough for a second cover; the first has no reported position and counts as 0.
  expect(covers('curtain', { 1: 1, 4: 1, 5: 20 })).toEqual([
    [1, 2, 0],
    [4, 5, 20],
  ])
  // The motor counts from open to closed, so 100 - 30 = 70; the product decides whether point 2 or
  // 3 reports.
  expect(covers('motor', { 1: 1, 2: 30, 3: 90 }, '0ZVCT0000100')).toEqual([[1, 2, 70]])
  expect(covers('motor', { 1: 1, 2: 90, 3: 30 }, '0ZVCT0000200')).toEqual([[1, 2, 70]])
  expect(covers('motor', { 1: 1 })).toEqual([[1, 2, 0]])
})

it.each([
  ['open', 99, 'open'],
  ['open', 100, 'stop'],
  ['close', 1, 'close'],
  ['close', 0, 'stop'],
  ['open', 0, 'open'],
] as const)('%s at %i percent', (direction, opening, expected) => {
  expect(settle(direction, opening)).toBe(expected)
})
