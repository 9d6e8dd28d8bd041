/*
 * Describes a visitor's invitations for the shared record pages, one object for the list and one
 * for the detail page. Both draw their stamp and steps from the same rules, which read auditStatus
 * and isFinished. The steps lead to other pages: to the pass code while an approved visit isn't
 * finished, to a new registration once it is or if it was refused.
 */
import { dayOf } from '@platform/dates'
import { getInvitations, getVisitorDetail, type VisitorInvitation } from '@estate/common/api/visit/visit'
import { ask } from '@estate/components/ask'
import DvConfirmDialog from '@estate/components/dv-confirm-dialog/dv-confirm-dialog.vue'
import type { RecordDetail, RecordList, Step } from '@estate/components/record/record-pages'
import { visitDetailRows, visitRow, visitSections, visitStamp } from '@estate/components/visit/visit-rows'
import { navigateToPage } from '@estate/router/router'
import { mapData } from '@estate/common/api/request'
import { houseText } from '@estate/utils/text'

type Invitation = VisitorInvitation

/** The visitor has left, or the last day of an approved visit is over. */
export const isFinished = ({ auditStatus, endTime, isLeave }: Invitation, now = new Date()) =>
  isLeave === '1' || (auditStatus === '2' && !!endTime && dayOf(endTime) < dayOf(now))

/**
 * Statuses 1 and 9 keep the stamp of visitStamp even when isLeave is '1'; other finished visits
 * turn grey.
 */
const stamp = (invitation: Invitation) =>
  isFinished(invitation) && !['1', '9'].includes(invitation.auditStatus)
    ? 'common/icon_label_sign_off_grey.png'
    : visitStamp(invitation)

const applyAgain: Step<Invitation> = {
  name: '重新申请',
  run: ({ visitId }) => navigateToPage('h-visitor-invitation-register', { visitId }),
}

const showReason: Step<Invitation> = {
  name: '查看',
  async run(invitation, ...rest) {
    const isAgain = await ask(DvConfirmDialog, {
      title: '未通过原因',
      isTitleBold: true,
      content: invitation.rejectReason,
      confirmText: '重新申请',
      isButtonBold: true,
    })
    // The dialog's confirm button reads 重新申请, so a truthy answer goes straight on to that step
    // with the same arguments.
    if (isAgain) applyAgain.run(invitation, ...rest)
  },
}

const showCode: Step<Invitation> = {
  name: '二维码',
  run: ({ visitId, mobileNo, period }) => navigateToPage('h-visitor-qrcode', { visitId, mobileNo, period }),
}

/**
 * An approved visit that ends on 2026-05-06 at 08:00 still shows its code at 23:00 that day, as
 * isFinished compares days and not hours.
 */
function steps(invitation: Invitation) {
  if (invitation.auditStatus === '9') return [applyAgain]
  if (invitation.auditStatus !== '2') return []
  return [isFinished(invitation) ? applyAgain : showCode]
}

export const invitationList: RecordList<Invitation> = {
  tabs: [
    { name: '全部', status: '' },
    { name: '物业审核', status: '1' },
    { name: '已通过', status: '2' },
    { name: '未通过', status: '9' },
  ],
  load: ({ status, current, size }) => getInvitations({ status, current, size }),
  title: ({ visitorName }) => visitorName,
  stamp,
  rows: [visitRow.time, visitRow.host, visitRow.plate, visitRow.reason],
  open: invitation =>
    navigateToPage('h-visitor-invitation-detail', {
      visitId: invitation.visitId,
      houseFullName: houseText(invitation),
    }),
  // The card alone puts showReason in front; the detail page uses `steps` as it is.
  steps: invitation =>
    invitation.auditStatus === '9' ? [showReason, ...steps(invitation)] : steps(invitation),
}

/** The record itself may tell the house alone, without its building. */
const inHouse =
  (houseName = '') =>
  (invitation: Invitation): Invitation =>
    houseName ? { ...invitation, buildingName: '', unitName: '', houseName } : invitation

export const invitationDetail: RecordDetail<Invitation> = {
  // houseFullName comes along from `open` of the list. If it is there, it takes the place of
  // houseName, and building and unit are emptied so that they aren't told twice.
  load: async ({ visitId = '', houseFullName }) =>
    mapData(await getVisitorDetail({ visitId }), inHouse(houseFullName)),
  stamp,
  rows: visitDetailRows.filter(([label]) => label !== '开门方式'),
  sections: visitSections,
  steps,
}
