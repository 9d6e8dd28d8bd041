import type { PageQuery } from '@estate/config/environment'
import { useMainStore } from '@estate/store/main'
import { call, callList, callPage } from '../call'

/** Records carry the type as a number or as text. Patrol orders are type 5. */
export const WorkOrderType = {
  REPAIRS_TYPE: '1',
  DEVICEREPAIRS_TYPE: '2',
  DEVICEMAINTAIN_TYPE: '3',
  DEVICE_INSPECTION: '4',
} as const

/** The numbered actions of the workflow. What a rejection or approval answers is known to the server. */
export const WorkOrderNodeKey = {
  GRAB: 1,
  ACCEPT: 2,
  DISPATCH: 3,
  EXECUTE: 4,
  CLOSE: 5,
  WITHDRAW: 6,
  TRANSFER: 7,
  APPLY_CLOSE: 8,
  APPLY_PUT_UP: 9,
  PUT_UP: 10,
  REJECT: 11,
  URGE: 12,
  REJECT_CLOSE: 13,
  REDISPATCH: 14,
  APPROVE_CLOSE: 15,
  ACTIVATE: 16,
  APPROVE_PUT_UP: 17,
  REJECT_PUT_UP: 18,
  FINISH: 19,
  REJECT_TRANSFER: 20,
  ACCEPT_TRANSFER: 21,
  COLLECT: 22,
  APPRAISE: 23,
  TRANSFER_PENDING: 24,
  CLOSE_PENDING: 25,
  PUT_UP_PENDING: 26,
  EXPLAIN_OMISSION: 27,
} as const

/** What a device's QR code, or a device repair, points to. */
export const DeviceQrType = {
  DEVICE_INFO: 'DEVICE_INFO',
  FACILITY_SPACE: 'FACILITY_SPACE',
  INSPECTION_POINT: 'INSPECTION_POINT',
} as const
export type DeviceQrType = keyof typeof DeviceQrType

export const StaffPostType = {
  SENIOR_MANAGER: '1',
  GENERAL_MANAGER: '2',
  COMMISSIONER: '3',
  MANAGER: '4',
  MONITOR: '5',
  GENERAL_STAFF: '6',
} as const

/** What the server needs to know an order and the state in which the user saw it. */
export interface WorkOrderReference {
  workOrderNo: string
  workOrderStatus: number | string
  workOrderType: number | string
}

export interface WorkOrder extends WorkOrderReference {
  id?: string
  /** Keys of the actions that the user may take now, in the server's order. */
  buttons?: (number | string)[]
  /** Code "0" to "10"; in lists, planned orders carry the name of their stage. */
  wyLabelStatus?: string
  tableTag?: string
  /** Time left as "HH:mm". */
  residueTime?: string
  gradeSort?: number

  serviceName?: string
  wyServiceId?: string
  wyServiceName?: string
  regionFullName?: string
  detailedLocation?: string
  facilityName?: string
  deviceSn?: string
  content?: string
  /** Paths below the service address. */
  picUrls?: string[]
  workOrderLink?: string

  reporterName?: string
  reporterPhone?: string
  handlerName?: string
  handlerPhone?: string

  createTime?: string
  appointmentTime?: string
  completeTime?: string
  completeContent?: string
  completeArray?: string[]
  totalPrice?: number | string
  feeList?: { feeName: string; price?: number | string }[]
  satisfaction?: number
  satisfactContent?: string

  hangUpReason?: string
  hangUpEndTime?: string
  reason?: string
  closeReason?: string
  statusRequest?: string
  buttonName?: string

  inspectType?: number
  planBeginTime?: string
  planEndTime?: string
  actualBeginTime?: string
  actualEndTime?: string
  applicationName?: string
  isNormal?: number
  checkCount?: number
  issueCount?: number
  closeName?: string
  omitReason?: string
}

export interface WorkOrderTrackRow {
  approverName: string
  statusValue: string
  createTime: string
  opinion: string
}

export interface WorkOrderTab {
  tabName: string
  count: number
  /** Selects the tab's orders. */
  status: string
}

/** A transition of an order; the further fields are those of the action. */
export interface WorkOrderAction extends WorkOrderReference {
  nodeKey: number | string
  content?: string
  /** "YYYY-MM-DD HH:mm:ss" */
  time?: string
  nodeAssignees?: string[]
  [field: string]: unknown
}

export interface ServiceTypeNode {
  id?: string
  serviceTypeName?: string
  serviceName?: string
  children?: ServiceTypeNode[]
}

export interface PositionNode {
  id: string
  name: string
  serviceTypeName?: string
  /** What kind of place it is. */
  type?: number
  children?: PositionNode[]
}

export interface CabinetMetric {
  cabinetId: string
  cabinetName: string
  /** Number of the sensor. */
  deviceId: string
  propertyName: string
  value: number
  formatValue: string
  unit: string
  /** [low, high], or [high] alone. */
  metrics: (number | string)[]
  onlineStatus: string
  /** The repair that was raised for it. */
  repairNo?: string
  repairCreateTime?: string
}

export interface RepairFeeItem {
  feeName: string
  projectId?: string
}

/** Why points of a patrol were missed. */
export interface OmitReason {
  reasonId: string
  reasonText: string
}

type MissedPatrol = OmitReason & { workOrderNo: string }

const inProject = { inProject: true }
const asQuery = { asQuery: true }

const serviceTree = callList<ServiceTypeNode, { projectId: string }>(
  'GET /app/projectWorkflowServiceTree/wy/tree/:projectId',
)
export const getWorkflowServiceTree = (projectId = useMainStore().projectId) => serviceTree({ projectId })

/** Gives the number of the new order. */
export const saveWorkOrder = call<string, Record<string, unknown>>(
  'POST /pmd/app/work/saveDataPro',
  inProject,
)

export const getWorkbenchTabs = callList<WorkOrderTab>('GET /pmd/app/work/getTabNew', {
  row: { count: 0 },
})

export const getWorkbenchPage = callPage<
  WorkOrder,
  { text: string; type: string; status: string } & PageQuery
>('GET /pmd/app/work/worktablePageNew')

export const getStaffRepairPage = callPage<WorkOrder, { status: string } & PageQuery>(
  'GET /pmd/app/work/repairPagePro',
)

export const getRepairHistoryPage = callPage<
  WorkOrder,
  { orgId: string; param: string; pages: number } & PageQuery
>('GET /pmd/app/work/history')

export const doWorkOrderAction = call<unknown, WorkOrderAction>('POST /pmd/app/work/action', inProject)

export const transferWorkOrder = (action: Omit<WorkOrderAction, 'nodeKey'> & WorkOrderReference) =>
  doWorkOrderAction({ ...action, nodeKey: WorkOrderNodeKey.TRANSFER })

export const submitFinishFeedback = (action: Omit<WorkOrderAction, 'nodeKey'> & WorkOrderReference) =>
  doWorkOrderAction({ ...action, nodeKey: WorkOrderNodeKey.FINISH })

export const getWorkOrderButtonDetail = call<WorkOrder, { workOrderNo: string }>(
  'GET /pmd/app/work/getWorkflowButtonDetailPro',
  { ...inProject, mustExist: true },
)

export const getWorkOrderTrack = callList<WorkOrderTrackRow, { workOrderNo: string }>(
  'GET /pmd/app/work/track/:workOrderNo',
)

/** Whether a department looks after the service type. */
export const isRelatedDepartment = call<boolean, { serviceId: string }>(
  'GET /pmd/app/work/isRelatedDepartment',
)

/** Number of the next order that waits for dispatch, or an empty text. */
export const getLatestWorkOrder = call<string, { repairNo: string }>('GET /pmd/app/work/getLatestWorkOrder')

/** Asks for a code with which the owner pays the fees. A refusal's data tells why. */
export const wyPay = call<
  { qrCodeUrl: string; outTradeNo: string },
  { repairNo: string; totalPrice: string; payType: 4 }
>('POST /pmd/app/work/wyPay', asQuery)

/** Cancels the payment that is under way. */
export const closeRepairPayOrder = call<unknown, { repairNo: string }>(
  'POST /pmd/app/work/closeOrder',
  asQuery,
)

export const getRepairPositionTree = callList<PositionNode, { projectId: string }>(
  'POST /pmd/app/work/getTree',
)

export const getRepairFeeList = callList<RepairFeeItem>('GET /pmd/app/work/feeList', {
  ...inProject,
})

const cabinetProperties = callList<CabinetMetric, { cabinetIds: string }>(
  'GET /app/device/instance/cabinet/properties/latest',
)
export const getCabinetLatestProperties = (ids: string[]) => cabinetProperties({ cabinetIds: ids.join() })

/** Rates a device repair. */
export const evaluateDeviceRepair = call<
  unknown,
  { projectId: string; workOrderNo: string; satisfaction: number; satisfactContent: string }
>('POST /app/projectDeviceFacilityRepair/evaluationWY?projectId=:projectId')

/** The same reasons serve patrols and inspections. */
export const getPatrolOmitReasons = callList<OmitReason>('GET /pmd/app/patrol/getPatrolOmitReason')
export const updatePatrolOmitReason = call<unknown, MissedPatrol>(
  'POST /pmd/app/patrol/updatePatrolOmitReason',
  asQuery,
)
export const updateInspectOmitReason = call<unknown, MissedPatrol>(
  'POST /pmd/app/inspectTask/updateInspectOmitReason',
  asQuery,
)

/** Pictures travel as one text: their addresses as a JSON list, or nothing at all. */
export const pictureListText = (addresses: string[]) => (addresses.length ? JSON.stringify(addresses) : '')
