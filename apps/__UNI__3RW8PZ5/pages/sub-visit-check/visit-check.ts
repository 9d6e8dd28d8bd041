/*
 * Lets staff decide on visits that wait for the property's audit. List and detail page share
 * `steps`: passing is confirmed in dialogs and sent from here, while refusing opens a page of its
 * own. `visitRefusal` describes that page's question and sends the reason given there.
 */
import {
  getVisitorDetail,
  getVisitsForStaff,
  passVisitorByStaff,
  rejectVisitorByStaff,
  type VisitorInvitation,
} from '@estate/common/api/visit/visit'
import { ask } from '@estate/components/ask'
import DvConfirmDialog from '@estate/components/dv-confirm-dialog/dv-confirm-dialog.vue'
import type { Refusal, RecordDetail, RecordList, Step } from '@estate/components/record/record-pages'
import { visitDetailRows, visitRow, visitSections, visitStamp } from '@estate/components/visit/visit-rows'
import { navigateToPage } from '@estate/router/router'

/** Couriers and food deliverers may have asked to be let in again and again. */
const asksForRenewal = ({ visitorType, isAutoDelay }: VisitorInvitation) =>
  ['2', '3'].includes(String(visitorType)) && Number(isAutoDelay) === 1

const refuse: Step<VisitorInvitation> = {
  name: '拒绝',
  // Sends nothing yet: the visit is rejected through `visitRefusal.send`, which takes the
  // `visitId` from this query.
  run: ({ visitId }) => navigateToPage('p-visit-check-refuse', { visitId }),
}

const pass: Step<VisitorInvitation> = {
  name: '通过',
  async run(visit, send) {
    if (!(await ask(DvConfirmDialog, { title: '确定通过？' }))) return
    // Three outcomes: false without a question if no renewal was asked for, otherwise the dialog's
    // answer, which may be undefined.
    const renews =
      asksForRenewal(visit) &&
      (await ask(DvConfirmDialog, {
        title: '访客申请自动续期，是否允许续期',
        cancelText: '否',
        confirmText: '是',
        isMask: false,
      }))
    // Undefined is no answer, so the visit isn't passed at all. A plain false goes on and sends
    // `isAutoDelay` 0, a yes sends 1.
    if (renews === undefined) return
    const request = passVisitorByStaff({ visitId: visit.visitId, isAutoDelay: renews ? 1 : 0 })
    await send(request, { done: '审核通过', leaves: true })
  },
}

/**
 * Status '0' still waits for the owner, so staff get buttons only at '1'.
 */
const steps = ({ auditStatus }: VisitorInvitation) => (auditStatus === '1' ? [refuse, pass] : [])

export const visitCheckList: RecordList<VisitorInvitation> = {
  tabs: [
    { name: '全部', status: '' },
    { name: '待业主审核', status: '0' },
    { name: '待物业审核', status: '1' },
    { name: '已通过', status: '2' },
    { name: '未通过', status: '9' },
  ],
  load: ({ status, current, size }) => getVisitsForStaff({ auditStatus: status, current, size }),
  title: ({ visitorName }) => visitorName,
  // The list marks visits that wait for the owner with an icon of their own; other statuses fall
  // back to `visitStamp`.
  stamp: visit => (visit.auditStatus === '0' ? 'common/icon_wait_owern_check.png' : visitStamp(visit)),
  rows: [
    visitRow.type,
    visitRow.phone,
    visitRow.host,
    visitRow.plate,
    visitRow.time,
    visitRow.reason,
    visitRow.count,
  ],
  open: ({ visitId }) => navigateToPage('p-visit-check-detail', { visitId }),
  steps,
}

export const visitCheckDetail: RecordDetail<VisitorInvitation> = {
  load: ({ visitId = '' }) => getVisitorDetail({ visitId }),
  stamp: visitStamp,
  rows: visitDetailRows,
  sections: visitSections,
  steps,
}

export const visitRefusal: Refusal = {
  maxLength: 30,
  question: { title: '确定提交？' },
  send: ({ visitId = '' }, rejectReason) => rejectVisitorByStaff({ visitId, rejectReason }),
  done: '拒绝通过审核',
  list: 'p-visit-check',
}
