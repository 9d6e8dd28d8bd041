/*
 * Describes complaints for staff: two lists, one of all complaints and one of those waiting for
 * the signed-in user, and the detail page of a single one. An open complaint can be taken by the
 * user or assigned to somebody, and from then on the handler completes it. To know whether the
 * user is that handler, the detail's load joins the complaint with the current member of staff,
 * and its steps rely on the result.
 */
import { minuteOf } from '@platform/dates'
import { host } from '@platform/host'
import type { RequestResult } from '@platform/http'
import {
  getHandlerComplaintPage,
  getStaffComplaint,
  getStaffComplaintPage,
  grabComplaint,
  type Complaint,
} from '@estate/common/api/complaint/complaint'
import { getCurrentStaff } from '@estate/common/api/staff/staff'
import { ask } from '@estate/components/ask'
import DvConfirmDialog from '@estate/components/dv-confirm-dialog/dv-confirm-dialog.vue'
import type { RecordDetail, RecordList, Step } from '@estate/components/record/record-pages'
import { navigateToPage } from '@estate/router/router'
import { mapData } from '@estate/common/api/request'
import { isSame } from '@estate/utils/same'
import { complaintRows, complaintType, contentRow, detailRows, replySection } from './complaint'
import { handlingStamp as stamp, hasHandler, isDone, isIn } from '../handling-status'

const callOwner: Step<Complaint> = {
  name: '呼叫',
  // Calls the owner who complained, and does nothing when the number is missing.
  run: ({ phoneNumber }) => phoneNumber && host.device.call(phoneNumber),
}
const grab: Step<Complaint> = {
  name: '接单',
  // Asks first and sends nothing unless the user confirms. The request goes through send, which
  // also gets the message to show on success.
  async run({ complaintId }, send) {
    const isSure = await ask(DvConfirmDialog, {
      title: '确定接单？',
      isTitleBold: true,
      isButtonBold: true,
    })
    if (isSure) await send(grabComplaint({ complaintId }), { done: '接单成功', leaves: true })
  },
}
/**
 * Assigning happens on a page of its own, so this step changes nothing by itself.
 */
const assign: Step<Complaint> = {
  name: '派单',
  run: ({ complaintId }) => navigateToPage('p-complain-assign', { complaintId }),
}
/**
 * Only leads to the completion page; the status stays as it is until something is sent from there.
 */
const complete: Step<Complaint> = {
  name: '下一步',
  run: ({ complaintId }) => navigateToPage('p-complain-complete', { complaintId }),
}

/**
 * What both staff lists have in common. Each spreads it and adds its name, tabs and load, so a
 * change here reaches both.
 */
const shared: Pick<RecordList<Complaint>, 'title' | 'stamp' | 'rows' | 'open' | 'steps'> = {
  title: ({ createTime }) => minuteOf(createTime),
  stamp,
  rows: [
    ...complaintRows,
    ['处理人', complaint => hasHandler(complaint) && (complaint.staffName || '-'), { isOptional: true }],
    [
      '完成时间',
      complaint => isDone(complaint) && (minuteOf(complaint.doneTime) || '-'),
      { isOptional: true },
    ],
  ],
  open: ({ complaintId }) => navigateToPage('p-complain-detail', { complaintId }),
  // The three steps exist at status 0 only. In the list of the user's own work, which asks for
  // status 1, the cards therefore have none.
  steps: complaint => (isIn('0')(complaint) ? [callOwner, grab, assign] : []),
}

export const staffComplaintLists: (RecordList<Complaint> & { name: string })[] = [
  {
    ...shared,
    name: '全部投诉',
    tabs: [
      { name: '全部', status: '' },
      { name: '待抢单', status: '0' },
      { name: '待完成', status: '1' },
      { name: '已完成', status: '2' },
    ],
    // The tab's status goes straight into the request; the first tab's empty one stands for all
    // complaints.
    load: ({ status, current, size }) => getStaffComplaintPage({ status, current, size }),
  },
  {
    ...shared,
    name: '待我处理',
    tabs: [{ name: '', status: '1' }],
    // The single tab fixes the status at 1, and another request than in the first list narrows the
    // complaints to the handler's.
    load: ({ status, current, size }) => getHandlerComplaintPage({ status, current, size }),
  },
]

/**
 * isMine is set for complaints at status 1 only; in other cases it stays undefined, which the
 * steps treat as no.
 */
type HandledComplaint = Complaint & { isMine?: boolean }

/** With whether it is the signed-in user who has to finish it. */
async function load(complaintId: string): Promise<RequestResult<HandledComplaint>> {
  const answer = await getStaffComplaint({ complaintId })
  // Returned as it is when the request failed, when there is no complaint, or when its status is
  // not 1: the question of who finishes it does not arise then, and the second request is saved.
  if (!answer.success || !answer.data || !isIn('1')(answer.data)) return answer
  // Runs after the complaint and not beside it, because it is needed only past the check above.
  const staff = await getCurrentStaff()
  // Without this answer the handler would look in vain for the next step.
  return mapData(staff, ({ staffId }) => ({ ...answer.data, isMine: isSame(staffId, answer.data.handler) }))
}

export const staffComplaintDetail: RecordDetail<HandledComplaint> = {
  load: ({ complaintId = '' }) => load(complaintId),
  stamp,
  rows: [
    complaintType,
    ['投诉业主', ({ personName }) => personName, { phone: ({ phoneNumber }) => phoneNumber }],
    ...detailRows,
    contentRow,
  ],
  sections: [replySection('处理结果')],
  // Status 0 offers taking and assigning. At status 1 the handler gets the completion step and
  // everybody else nothing; a finished complaint has no steps.
  steps: complaint => (isIn('0')(complaint) ? [grab, assign] : complaint.isMine ? [complete] : []),
}
