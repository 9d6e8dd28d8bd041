import type { RequestResult } from '@platform/http'
import { getReportServiceTree, getServiceTree } from '@estate/common/api/work-order/service-types'
import {
  getWorkflowServiceTree,
  WorkOrderType,
  type ServiceTypeNode,
} from '@estate/common/api/work-order/work-order'

/** Loads the tree from which a service type is chosen. */
export type LoadServiceTree = () => Promise<RequestResult<ServiceTypeNode[]>>

/** The types of repairs, or of the orders for devices. */
export const repairServiceTree =
  (orderType: string = WorkOrderType.REPAIRS_TYPE, type = '1', isHaveDept = '0'): LoadServiceTree =>
  () =>
    getServiceTree({ type, isHaveDept, workOrderType: orderType === WorkOrderType.REPAIRS_TYPE ? '1' : '2' })

/** What can be reported at a point of an inspection. */
export const inspectServiceTree = repairServiceTree(WorkOrderType.DEVICEREPAIRS_TYPE, '1', '1')

const workflowGroups: Record<string, string | undefined> = {
  [WorkOrderType.DEVICEMAINTAIN_TYPE]: '设备保养',
  [WorkOrderType.DEVICE_INSPECTION]: '设备巡检',
}

/** What can be reported at a point of a patrol; for planned orders, their part of the workflow's tree. */
export const patrolServiceTree =
  (orderType: string = WorkOrderType.REPAIRS_TYPE): LoadServiceTree =>
  async () => {
    if (orderType === WorkOrderType.REPAIRS_TYPE) return getReportServiceTree()
    const answer = await getWorkflowServiceTree()
    if (!answer.success) return answer
    const group = answer.data.find(({ serviceTypeName }) => serviceTypeName === workflowGroups[orderType])
    return { ...answer, data: group?.children ?? [] }
  }
