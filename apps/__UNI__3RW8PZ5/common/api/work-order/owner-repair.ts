import type { PageQuery } from '@estate/config/environment'
import { call, callPage } from '../call'
import type { WorkOrder } from './work-order'

/** How the owner's label names the state. */
export type YzLabelStatus =
  'UNASSIGNED' | 'UNPROCESSED' | 'PROCESSING' | 'UNPAID' | 'UNEVALUATED' | 'DONE' | 'CLOSED' | 'WITHDRAW'

/** A repair as the owner who reported it sees it. */
export interface OwnerRepairOrder extends WorkOrder {
  projectId?: string
  yzServiceName?: string
  yzLabelStatus?: YzLabelStatus
  /** How far it has come, as the index of a step. */
  yzWorkOrderSchedule?: number | string
}

export const getOwnerRepairPage = callPage<OwnerRepairOrder, { status: string } & PageQuery>(
  'GET /pmd/app/work/repairPage',
)

export const getOwnerWorkOrderDetail = call<OwnerRepairOrder, { workOrderNo: string }>(
  'GET /pmd/app/work/getWorkflowButtonDetail',
  { mustExist: true },
)

type Payment = { repairNo: string; totalPrice?: number | string; payType: 4 }

/** Gives what the phone's payment needs to know. */
export const yzPay = call<Record<string, unknown>, Payment>('POST /pmd/app/work/yzPay', { asQuery: true })

/** The same inside a mini-program, for the user whom `code` names there. */
export const miniAppYzPay = call<Record<string, unknown>, Payment & { code: string }>(
  'POST /pmd/app/work/miniAppYzPay',
  { asQuery: true },
)
