/*
 * Builds the rows and the stamp of a maintenance record. `recordRows` chooses its first row by
 * whether there is a handler, and `recordStamp` turns the state of the record into an icon.
 */
import { momentOf } from '@platform/dates'
import type { MaintainRecordRow } from '@estate/common/api/equipment/maintenance'
import { wyLabelStatusIcon } from '@estate/components/work-order/labels'
import { endStamp } from '@estate/components/equipment/order'
import type { Row } from '@estate/components/record/rows'

type Record = MaintainRecordRow

/**
 * One missing end is shown as "-"; with both missing the result is undefined instead of two
 * dashes.
 */
const period = (from?: string, until?: string) =>
  from || until ? `${momentOf(from) || '-'} 至 \n${momentOf(until) || '-'}` : undefined

export const recordRows = ({ handlerName }: Record): Row<Record>[] => [
  handlerName ? ['保养人', record => record.handlerName] : ['计划人员', record => record.planPerson],
  ['计划工期', record => period(record.planStartTime, record.planEndTime)],
  ['保养时间', record => period(record.actualStartTime, record.actualEndTime), { isOptional: true }],
]

export function recordStamp({ wyLabelStatus, overdue }: Record) {
  // An `overdue` of 0, '0', '' or undefined gives `endStamp(1)`; 1 or '1' gives `endStamp(2)`.
  if (wyLabelStatus === 'DONE') return endStamp(overdue && String(overdue) !== '0' ? 2 : 1)
  const codes: { [label: string]: string } = { PROCESSING: '4', UNPROCESSED: '3', WITHDRAW: '9', CLOSED: '8' }
  return wyLabelStatusIcon[codes[wyLabelStatus ?? ''] ?? '']
}
