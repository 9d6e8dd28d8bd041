/*
 * Builds the four rows on worked time, start, end, standard hours and total, reading each value
 * through accessors that the caller passes in, so orders of different shapes can share them.
 */
import { momentOf } from '@platform/dates'
import { isFilled } from '../form/checks'
import type { Row } from '../record/rows'

export const [lateColour, workedColour] = ['#f26b6b', '#4c8fec']

/**
 * An unfilled value gives undefined instead of a bare unit; 8 becomes "8小时".
 */
export const hoursText = (value?: number | string) => (isFilled(value) ? `${value}小时` : undefined)

/** When the work was done and how long it took. */
export const workedRows = <Order>(
  fields: Record<'begin' | 'end', (order: Order) => string | undefined> &
    Record<'standard' | 'total', (order: Order) => unknown>,
  colour?: string,
): Row<Order>[] => [
  ['实际开始时间', order => momentOf(fields.begin(order))],
  ['实际结束时间', order => momentOf(fields.end(order))],
  ['标准工时', fields.standard],
  ['总工时', fields.total, { colour }],
]
