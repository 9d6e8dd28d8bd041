/*
 * Describes an owner's complaints for the shared record pages, as a list with a tab per status and
 * as a single complaint. The steps on offer follow the status: the handler can be called while the
 * work is under way, and a rating can be given once it is done. Cards open the detail page by
 * complaintId, which its load reads back from the query.
 */
import { minuteOf } from '@platform/dates'
import { host } from '@platform/host'
import {
  getOwnerComplaint,
  getOwnerComplaintPage,
  type Complaint,
} from '@estate/common/api/complaint/complaint'
import type { RecordDetail, RecordList, Step } from '@estate/components/record/record-pages'
import { navigateToPage } from '@estate/router/router'
import { complaintRows, complaintType, contentRow, detailRows, replySection } from './complaint'
import { isDone, isIn } from '../handling-status'

/**
 * The owner's stamps for 0 and 1 differ from those that staff see, so handlingStamp is not used
 * here. An unknown status gives undefined.
 */
const stamp = ({ status }: Complaint) =>
  ({
    0: 'common/icon_label_green_accepted.png',
    1: 'common/icon_label_processing_blue.png',
    2: 'common/icon_label_completed_green.png',
  })[status]

const open = ({ complaintId }: Complaint) => navigateToPage('h-complain-detail', { complaintId })

const look: Step<Complaint> = { name: '查看详情', run: open }
const rate: Step<Complaint> = {
  name: '评分',
  // The rating page expects the complaint under the name id, not complaintId.
  run: ({ complaintId }) => navigateToPage('c-appraise', { id: complaintId }),
}
const callHandler: Step<Complaint> = {
  name: '呼叫处理人',
  // Without a number nothing is called.
  run: ({ phone }) => phone && host.device.call(phone),
}

export const ownerComplaintList: RecordList<Complaint> = {
  tabs: [
    { name: '全部', status: '' },
    { name: '已受理', status: '0' },
    { name: '处理中', status: '1' },
    { name: '已完成', status: '2' },
  ],
  load: ({ status, current, size }) => getOwnerComplaintPage({ status, current, size }),
  title: ({ createTime }) => minuteOf(createTime),
  stamp,
  rows: complaintRows,
  open,
  // A score of 0 counts as not rated: a finished complaint with 0 offers the rating, one with 4
  // only the look at its details.
  steps: complaint => (isDone(complaint) && !complaint.score ? [look, rate] : [look]),
}

/**
 * A score of 3 gives "★★★☆☆". The lower bound of 0 matters because repeat throws on a negative
 * count, which a score above 5 would cause.
 */
const stars = ({ score = 0 }: Complaint) => '★'.repeat(score) + '☆'.repeat(Math.max(0, 5 - score))

export const ownerComplaintDetail: RecordDetail<Complaint> = {
  // A missing id is sent as an empty text.
  load: ({ complaintId = '' }) => getOwnerComplaint({ complaintId }),
  stamp,
  rows: [
    complaintType,
    ...detailRows,
    [
      '评分',
      complaint => isDone(complaint) && complaint.score && stars(complaint),
      { isOptional: true, colour: '#f5a623' },
    ],
    contentRow,
  ],
  sections: [replySection('处理说明')],
  // The call is offered at status 1 only; before it nobody handles the complaint, after it the
  // work is done.
  steps: complaint => (isIn('1')(complaint) ? [callHandler] : []),
}
