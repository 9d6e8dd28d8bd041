import type { RequestResult } from '@platform/http'
import { mapData } from '@estate/common/api/request'
import { useWorkOrderDetail } from '../work-order/use-work-order-detail'
import type { Kind } from './kinds'
import type { OwnOrder } from './order'

/** The order of a detail page, with its number, status and type under the names that all work orders have. */
export const useEquipmentOrder = <Order extends OwnOrder>(
  { workflowType }: Kind,
  load: (reference: { orderNo: string }) => Promise<RequestResult<Order>>,
) =>
  useWorkOrderDetail('orderNo', {
    detail: async ({ workOrderNo }) =>
      mapData(await load({ orderNo: workOrderNo }), order => ({
        ...order,
        workOrderNo: order.orderNo,
        workOrderStatus: order.status,
        workOrderType: workflowType,
      })),
  })
