/*
 * Describes the page of a single old repair for the shared record pages, with its data, its
 * handling and, once it is done, the result. It has no steps, so it is only for reading. The rows
 * on the handler, the cost and the time of the work depend on the status in the same way as those
 * of complaints.
 */
import { minuteOf } from '@platform/dates'
import { getRepairRecordDetail, type OldRepairRecord } from '@estate/common/api/staff/work'
import { OldRepairType } from '@estate/common/dictionaries'
import type { RecordDetail } from '@estate/components/record/record-pages'
import { handlingStamp, hasHandler, isDone, present } from '../handling-status'

/**
 * An empty text becomes a dash too, which the operator for null and undefined alone would let
 * through.
 */
const nullable = (text?: string) => text || '-'

/**
 * Only the code 0, as number or text, shows the reserved period, with begin and end on two lines
 * and a dash for a missing end. Any other value, also a missing one, reads "尽快".
 */
const appointment = ({ isASAP, reserveTimeBegin, reserveTimeEnd }: OldRepairRecord) =>
  String(isASAP) === '0'
    ? `${nullable(minuteOf(reserveTimeBegin))} ~\n${nullable(minuteOf(reserveTimeEnd))}`
    : '尽快'

/**
 * The cost uses a different fallback than the texts, so that a repair for 0 reads "0元" and only a
 * missing amount reads "-元".
 */
export const oldRepair: RecordDetail<OldRepairRecord> = {
  // The repairId comes from the page's query, where the list of work records puts it.
  load: ({ repairId = '' }) => getRepairRecordDetail({ repairId }),
  stamp: handlingStamp,
  rows: [
    ['报修类型', ({ repairType }) => OldRepairType[repairType]],
    ['报修业主', ({ personName }) => personName, { phone: ({ phoneNumber }) => phoneNumber }],
    ['房屋位置', ({ currentHouseName }) => currentHouseName],
    ['预约时间', appointment],
    ['处理人', repair => hasHandler(repair) && nullable(repair.handlerName), { isOptional: true }],
    ['维修费用', repair => isDone(repair) && `${repair.feeAmount ?? '-'}元`, { isOptional: true }],
    ['维修时间', repair => isDone(repair) && nullable(minuteOf(repair.maintainTime)), { isOptional: true }],
    [
      '报修内容',
      ({ content }) => content,
      { pictures: ({ picPath1, picPath2, picPath3 }) => present(picPath1, picPath2, picPath3) },
    ],
  ],
  sections: [
    {
      title: '处理结果',
      isShown: isDone,
      rows: [
        [
          '说明',
          ({ remark }) => remark,
          {
            // Pictures of the finished work, without the fields that are not set.
            pictures: ({ donePicPath, donePicPath2, donePicPath3 }) =>
              present(donePicPath, donePicPath2, donePicPath3),
          },
        ],
      ],
    },
  ],
}
