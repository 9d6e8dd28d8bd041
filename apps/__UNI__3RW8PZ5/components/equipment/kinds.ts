/*
 * Describes the two kinds of equipment order as data, so that shared code takes a `Kind` instead
 * of being written twice. `handlingOf` builds from a kind the functions that dispatch, transfer
 * and put up an order, translating a page's query into the requests of that kind's flow.
 */
import { maintenanceFlow, siteInspectionFlow } from '@estate/common/api/equipment/flow'
import type { Handling } from '../work-order/handling/handling'

/** Site inspections and maintenance orders move alike; this is where they differ. */
export interface Kind {
  /**
   * The type is taken from the site inspection flow, so the maintenance flow must offer the same
   * calls with fitting parameters.
   */
  flow: typeof siteInspectionFlow
  workflowType: '3' | '4'
  /** Button that ends the work. */
  finishName: string
  /** Router keys of the pages that dispatch, transfer and put up. */
  pages: { dispatch: string; transfer: string; putUp: string }
}

export const siteInspection: Kind = {
  flow: siteInspectionFlow,
  workflowType: '4',
  finishName: '完成巡检',
  pages: {
    dispatch: 'c-inspection-select-staff',
    transfer: 'p-inspection-transfer-order',
    putUp: 'p-inspection-putup',
  },
}

export const maintenance: Kind = {
  flow: maintenanceFlow,
  workflowType: '3',
  finishName: '完成保养',
  pages: {
    dispatch: 'c-maintain-select-staff',
    transfer: 'p-maintain-transfer-order',
    putUp: 'p-maintain-putup',
  },
}

const handlingOf = ({ flow, workflowType }: Kind): Handling => ({
  orderToDispatch: query => query.orderId,
  dispatch: ({ orderId = '', status }, applicantId) =>
    flow.assign({ workflowNo: orderId, applicantId, status }),
  next: repairNo => flow.next({ repairNo }),
  transfer: ({ orderId = '' }, applicantId, reason) =>
    flow.transfer({ workflowNo: orderId, applicantId, reason }),
  putUp({ repairNo = '', status, mode }, hangUpEndTime, reason) {
    const request = { hangUpEndTime, reason, repairNo }
    // Mode 1 puts the order up directly; 0 or no mode only applies for it. The conversion matters
    // because the text "0" would count as true.
    if (Number(mode ?? 0)) return flow.hangUp({ ...request, status })
    // An application carries the status for maintenance, '3', but not for site inspections.
    return flow.applyHangUp(workflowType === '3' ? { ...request, status } : request)
  },
})

export const siteInspectionHandling = handlingOf(siteInspection)
export const maintenanceHandling = handlingOf(maintenance)
