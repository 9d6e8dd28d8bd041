import type { RequestResult } from '@platform/http'
import type { Query } from '@platform/navigation'
import {
  doWorkOrderAction,
  getLatestWorkOrder,
  transferWorkOrder,
  type WorkOrderReference,
  WorkOrderNodeKey,
} from '@estate/common/api/work-order/work-order'

/**
 * The services that hand the orders of a kind to someone or put them up. The pages for it are the same for every kind;
 * each operation gets the query with which its page was opened.
 */
export interface Handling {
  /** Number of the order to dispatch. Without one, the dispatch page only picks somebody. */
  orderToDispatch(query: Query): string | undefined
  dispatch(query: Query, staffId: string): Promise<RequestResult>
  /** The next order that waits for dispatch after this one. */
  next(orderNo: string): Promise<RequestResult<string>>
  transfer(query: Query, staffId: string, reason: string): Promise<RequestResult>
  /** `until` is "YYYY-MM-DD HH:mm:ss". */
  putUp(query: Query, until: string, reason: string): Promise<RequestResult>
}

export const referenceIn = (query: Query): WorkOrderReference => ({
  workOrderNo: query.workOrderNo ?? '',
  workOrderStatus: query.workOrderStatus ?? '',
  workOrderType: query.workOrderType ?? '',
})

/** Repairs of houses and devices, patrols and inspections. */
export const workflowHandling: Handling = {
  orderToDispatch: query => query.workOrderNo,
  dispatch: (query, staffId) =>
    doWorkOrderAction({
      nodeKey: query.nodeKey || WorkOrderNodeKey.DISPATCH,
      ...referenceIn(query),
      nodeAssignees: [staffId],
    }),
  next: repairNo => getLatestWorkOrder({ repairNo }),
  transfer: (query, staffId, content) =>
    transferWorkOrder({ ...referenceIn(query), nodeAssignees: [staffId], content }),
  putUp: (query, time, content) =>
    doWorkOrderAction({ nodeKey: query.nodeKey ?? '', ...referenceIn(query), time, content }),
}
