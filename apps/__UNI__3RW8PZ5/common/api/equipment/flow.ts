import { call } from '../call'

type Code = number | string

/** The actions of orders for equipment, which the server numbers in a way of its own. */
export const EquipmentNodeKey = {
  DISPATCH: 0,
  WITHDRAW: 1,
  CLOSE: 2,
  GRAB: 3,
  ACCEPT_TRANSFER: 4,
  REJECT_TRANSFER: 5,
  TRANSFER_PENDING: 6,
  TRANSFER: 7,
  APPLY_CLOSE: 8,
  CLOSE_PENDING: 9,
  REJECT_CLOSE: 10,
  APPROVE_CLOSE: 11,
  EXECUTE: 12,
  PUT_UP: 13,
  APPLY_PUT_UP: 14,
  REJECT_PUT_UP: 15,
  APPROVE_PUT_UP: 16,
  PUT_UP_PENDING: 17,
  URGE: 18,
  FINISH: 19,
  ACTIVATE: 20,
  GRAB_OPEN: 22,
  REJECT: 23,
  ASK_ASSISTANCE: 26,
  WITHDRAW_ASSISTANCE: 27,
} as const

/** The order, and what a transition needs besides; every one takes a part of this. */
export interface Transition {
  repairNo: string
  status?: Code
  reason?: string
}

export interface HangUp extends Transition {
  reason: string
  /** "YYYY-MM-DD HH:mm:ss" */
  hangUpEndTime: string
}

/** Hands an order to a staff member, whose id is `applicantId`. */
interface Assignment {
  workflowNo: string
  applicantId: string
}

export interface Assistance {
  repairNo: string
  reason: string
  /** 1 asks for it, 4 takes the request back. */
  type: 1 | 4
  /** Id of the project. */
  deptId: string
  /** Id of the user. */
  createBy: string
  workflowType: '3' | '4'
}

const inProject = { inProject: true }
const asQuery = { asQuery: true }

/** What both kinds of orders for equipment can do, each below a root of its own. */
const transitions = (root: string) => ({
  withdraw: call<unknown, Transition>(`POST ${root}/staffRevokeRepairWorkOrder`, asQuery),
  close: call<unknown, Transition>(`POST ${root}/close`, inProject),
  rejectClose: call<unknown, Transition>(`POST ${root}/rejectCloseWorkOrderApply`, inProject),
  approveClose: call<unknown, Transition>(`POST ${root}/agreeCloseWorkOrderApply`, inProject),
  grab: call<unknown, Transition>(`POST ${root}/rob`, inProject),
  assign: call<unknown, Assignment & { status?: Code }>(`POST ${root}/assign`, inProject),
  transfer: call<unknown, Assignment & { reason: string }>(`POST ${root}/transfer`, inProject),
  acceptTransfer: call<unknown, Transition>(`POST ${root}/transferAccept`, { ...inProject, ...asQuery }),
  refuseTransfer: call<unknown, { workflowNo: string; reason?: string }>(
    `POST ${root}/transferRefuse`,
    inProject,
  ),
  applyHangUp: call<unknown, HangUp>(`POST ${root}/applyHangUp`, inProject),
  hangUp: call<unknown, HangUp>(`POST ${root}/hangUp`, inProject),
  rejectHangUp: call<unknown, Transition>(`POST ${root}/rejectHandUpApply`, inProject),
  approveHangUp: call<unknown, Transition>(`POST ${root}/agreeHangUpApply`, inProject),
  activate: call<unknown, Transition>(`POST ${root}/cancelHangUp`, inProject),
})

/** The next order that waits for dispatch after `repairNo`, or the empty text. */
type Next = { repairNo: string }

const siteInspection = '/app/deviceInspectionFlowAction'

export const siteInspectionFlow = {
  ...transitions(siteInspection),
  applyClose: call<unknown, Transition>(`POST ${siteInspection}/applyClose`, inProject),
  execute: call<unknown, Transition>(`POST ${siteInspection}/carryOut`, inProject),
  refuse: call<unknown, Transition>(`POST ${siteInspection}/rejectAccept`, inProject),
  urge: call<unknown, Transition>(`POST ${siteInspection}/urgeWy`),
  assistance: call<unknown, Assistance>('POST /app/projectWorkflowRepairRecord/assistanceApply'),
  next: call<string, Next>('GET /app/workflowInspectionrecord/getLatestWorkOrder', inProject),
}

const maintenance = '/app/maintenanceApp'

export const maintenanceFlow: typeof siteInspectionFlow = {
  ...transitions(maintenance),
  applyClose: call(`POST ${maintenance}/applyCloseWorkOrder`, inProject),
  execute: call(`POST ${maintenance}/carryOutWorkOrder`, { ...inProject, ...asQuery }),
  refuse: call(`POST ${maintenance}/rejectAcceptRepairWorkOrder`, inProject),
  urge: call(`POST ${maintenance}/urgeWy`, asQuery),
  assistance: call(`POST ${maintenance}/assistanceApply`),
  next: call(`POST ${maintenance}/getLatestWorkOrder`, { ...inProject, ...asQuery }),
}

/** The last application on an order, or what was decided. */
export interface FlowCheck {
  /** "2" = to hand it to somebody else. */
  type?: Code
  reason?: string
  createTime?: string
  updateTime?: string
  applicantName?: string
  hangUpEndTime?: string
}
