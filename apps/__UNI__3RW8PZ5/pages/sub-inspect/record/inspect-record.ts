import { momentOf } from '@platform/dates'
import type { RouteQuery } from '@platform/routes'
import type { InspectRecord } from '@estate/common/api/patrol/records'
import { wyLabelStatusIcon } from '@estate/components/work-order/labels'
import type { Row } from '@estate/components/record/rows'

const isFinished = ({ taskStatus }: InspectRecord) => ![1, 2, 3, 4].includes(Number(taskStatus))

export const recordRows = (record: InspectRecord): Row<InspectRecord>[] => [
  ['巡检人', ({ executePerson, creator }) => executePerson || creator],
  ...((isFinished(record)
    ? [
        ['巡检开始时间', ({ actualBeginTime }) => momentOf(actualBeginTime)],
        ['巡检结束时间', ({ actualEndTime }) => momentOf(actualEndTime)],
      ]
    : [
        ['计划开始时间', ({ taskBeginTime }) => momentOf(taskBeginTime)],
        ['计划结束时间', ({ taskEndTime }) => momentOf(taskEndTime)],
      ]) as Row<InspectRecord>[]),
]

const tags: Record<string, string> = {
  1: 'common/icon_order_status_timeout_complete_bg_red.png',
  2: 'common/icon_order_orvane_overdue_red.png',
  3: 'common/icon_order_orvane_miss.png',
}
const labels: Record<string, string | undefined> = {
  ...wyLabelStatusIcon,
  5: undefined,
  6: undefined,
  7: undefined,
  9: undefined,
  10: 'common/icon_order_orvane_finish_gray.png',
}

/** Being late or missed says more than the state. */
export const recordStamp = ({ tableTag, inspectLabel }: InspectRecord) =>
  tags[String(tableTag)] ?? labels[String(inspectLabel)]

/** The page that shows the inspection, and what it needs. */
export function pageOf(record: InspectRecord): [key: string, query: RouteQuery] | undefined {
  const { workOrderNo, projectId, businessId } = record
  if (Number(record.inspectType) === 1) return ['p-inspect-detail', { orderNo: workOrderNo }]
  if (Number(record.inspectType) === 2) return ['p-remote-inspection-detail', { projectId, businessId }]
}
