import { call } from '../call'

export interface MaintenanceItem {
  /** A `MaintainOperateType`. */
  operateType: string
  [field: string]: unknown
}

/** One device of a maintenance order, with what is to be done to it. */
export interface MaintenanceDeviceRecord {
  deviceId: string
  deviceName: string
  maintenanceItemDetailVoList: MaintenanceItem[]
}

export const getMaintenanceDeviceRecord = call<MaintenanceDeviceRecord, { deviceRecordId: string }>(
  'GET',
  '/app/maintenanceApp/maintenance/workFlowDetails/device',
)

const inProject = { inProject: true }

export const grabMaintenanceOrder = call<unknown, { repairNo: string; projectId?: string }>(
  'POST',
  '/app/maintenanceApp/rob',
  inProject,
)

/** `type` 1 asks for assistance, 4 takes the request back. */
export const applyMaintenanceAssistance = call<
  unknown,
  {
    repairNo: string
    reason: string
    type: 1 | 4
    /** Id of the project. */
    deptId: string
    /** Id of the user. */
    createBy: string
    workflowType: '3'
  }
>('POST', '/app/maintenanceApp/assistanceApply')

interface HangUp {
  repairNo: string
  reason: string
  hangUpEndTime: string
  status: number | string
}

export const applyMaintenanceHangUp = call<unknown, HangUp>(
  'POST',
  '/app/maintenanceApp/applyHangUp',
  inProject,
)

export const hangUpMaintenanceOrder = call<unknown, HangUp>('POST', '/app/maintenanceApp/hangUp', inProject)
