import type { PageQuery } from '@platform/pager'
import { call, callPage } from '../call'
import type { FlowCheck } from './flow'

type Code = number | string

/** "0" not asked for, "1" optional, "2" required. */
type Need = Code

/** Something to be done to a device, and its answer once it was given. */
export interface MaintainItem {
  itemId: string
  /** A `MaintainOperateType`. */
  operateType: Code
  description: string
  instruction?: string
  /** The choices, separated by "/". */
  items?: string
  /** Usual range of a measured value. */
  thresholdMin?: Code
  thresholdMax?: Code
  descRequire?: Need
  photoRequire?: Need
  videoRequire?: Need
  /** Answer at the start; several choices are separated by ";". */
  defaultItem?: Code
  result?: Code
  desc?: string
  maintenanceItemAnnexList?: MaintainAnnex[]
}

export interface MaintainAnnex {
  /** "1" picture, "2" video. */
  fileType: '1' | '2'
  /** Below the service address. */
  filePath: string
  fileName?: string
}

/** Something that was used up; the amount is in yuan, as it was typed. */
export interface MaintainMaterial {
  desc: string
  amount: string
}

/** One device of a maintenance order, with what is to be done to it. */
export interface MaintainDeviceRecord {
  deviceId?: string
  deviceName: string
  maintenanceItemDetailVoList: MaintainItem[]
  maintenanceMaterialItemList: MaintainMaterial[]
}

export const getMaintainDeviceRecord = call<MaintainDeviceRecord, { deviceRecordId: string }>(
  'GET /app/maintenanceApp/maintenance/workFlowDetails/device',
  { mustExist: true, empty: { maintenanceItemDetailVoList: [], maintenanceMaterialItemList: [] } },
)

export interface MaintainDevice {
  deviceRecordId: string
  deviceId: string
  deviceName: string
  deviceCode?: string
  regionName?: string
  /** "2" = done. */
  status?: Code
  /** "1" = by the device's code. */
  needSign?: Code
}

export interface MaintainOrder {
  orderNo: string
  projectId?: string
  taskName?: string
  /** 5 = somebody is assigned, 7 = closing is applied for, 8 = closed, 9 = hung up, 99 = finished. */
  status: Code
  /** 1 finished, 2 finished too late, 3 overdue, 4 closed. */
  newStatusForApp?: Code
  planStartTime?: string
  planEndTime?: string
  actualStartTime?: string
  actualEndTime?: string
  handlerName?: string
  /** Who was planned for it. */
  workflowMaintenanceHandlerList?: { staffName: string }[]
  closer?: string
  closeReason?: string
  projectWorkflowCheck?: FlowCheck
  /** "1" = finished too late. */
  isOverTime?: Code
  standardHours?: Code
  actualHours?: Code
  completeCount: number
  incompleteCount: number
  maintenanceItemCount: number
  maintenanceDeviceDetailVoList?: MaintainDevice[]
  buttons?: Code[]
}

export const getMaintainOrderDetail = call<MaintainOrder, { orderNo: string }>(
  'GET /app/maintenanceApp/maintenance/workFlowDetails',
  {
    mustExist: true,
    empty: { completeCount: 0, incompleteCount: 0, maintenanceItemCount: 0 },
  },
)

export const signInMaintainDevice = call<unknown, { deviceRecordId: string }>(
  'GET /app/maintenanceApp/maintenance/signIn',
)

export interface MaintainItemResult {
  itemId: string
  /** Empty where the answer is a file. */
  result: string
  desc: string
  /** Pictures first, then the video. */
  maintenanceItemAnnexAddVoList: MaintainAnnex[]
  imageList: unknown[]
  videoList: unknown[]
}

export const completeMaintainDevice = call<
  unknown,
  {
    deviceRecordId: string
    maintenanceItemAddVoList: MaintainItemResult[]
    maintenanceMaterialItemAddVoList: MaintainMaterial[]
  }
>('PUT /app/maintenanceApp/maintenance/complete/device')

/** Ends the order; takes it as it was read. */
export const completeMaintenance = call<unknown, MaintainOrder>(
  'POST /app/maintenanceApp/completionFeedback',
  { inProject: true },
)

export interface MaintainRecordRow {
  orderNo: string
  taskName?: string
  wyLabelStatus?: string
  /** It was finished too late. */
  overdue?: Code | boolean
  handlerName?: string
  planPerson?: string
  planStartTime?: string
  planEndTime?: string
  actualStartTime?: string
  actualEndTime?: string
}

export interface MaintainRecordQuery {
  status: string
  /** "1" today, "2" yesterday, "3" this week, "4" this month, empty: any. */
  dateStatus: string
  /** 0 = all. */
  deviceId: Code
  /** Name of the task or of who maintained. */
  text?: string
}

export const getMaintainRecordPage = callPage<MaintainRecordRow, PageQuery & MaintainRecordQuery>(
  'GET /app/maintenanceApp/maintenance/device/page',
)
