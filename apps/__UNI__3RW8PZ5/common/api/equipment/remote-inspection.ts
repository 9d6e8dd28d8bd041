import type { PageQuery } from '@platform/pager'
import { call, callList, callPage } from '../call'
import type { CabinetMetric, ServiceTypeNode } from '../work-order/work-order'

type Code = number | string

/** The figures of every summary. */
export const noCounts = {
  /** Equipment rooms. */
  spaceCount: 0,
  spaceAbnormalCount: 0,
  /** What was looked at in them. */
  pointCount: 0,
  pointAbnormalCount: 0,
  /** Orders for equipment. */
  orderCount: 0,
  orderAbnormalCount: 0,
}
export type InspectionCounts = typeof noCounts

export interface ProjectInspectionRow extends InspectionCounts {
  projectId: string
  projectName?: string
}

/** The inspections of an organisation's projects. */
export interface RemoteInspectionSummary extends InspectionCounts {
  /** Projects that were inspected. */
  actualCount: number
  /** When that was last. */
  actualInspectTime?: string
  taskCollectList: ProjectInspectionRow[]
}

/** A past run of the user. */
export interface RemoteInspectionRecord extends InspectionCounts {
  businessId: string
  reportNo: string
  projectName?: string
  taskBeginTime?: string
}

export interface CameraShot {
  /** Code of the camera. */
  sn?: string
  /** Path below the service address; none while the camera is offline. */
  picUrl?: string
}

/** A room as the service sends it; whatever else it holds goes back with the result. */
export interface FacilityRoom {
  facilitySpaceId?: string
  name: string
  cameraDtoList?: CameraShot[]
  cabinetIds?: string[]
}

/** A reading with its judgement: 1 = normal, or not judged, 2 = alarm. */
export type JudgedMetric = CabinetMetric & { itemResultType: 1 | 2; itemResultDesc: string }

/** A room with what the user found there. */
export interface RoomCheck extends FacilityRoom {
  picUrlList: string[]
  fullPicList: string[]
  deviceProperties?: JudgedMetric[]
  /** What the pictures show: 1 normal, 2 abnormal. */
  cameraResult?: 1 | 2
  /** The room is in order; `checkResult` says the same as 1 or 2. */
  checkPoint?: boolean
  checkResult?: 1 | 2
  /** 1 = an order is raised for it; both hold the same answer. */
  createOrder?: 0 | 1
  submitOrder?: 0 | 1
  /** Service of that order, and the names on the way to it. */
  orderType: string
  orderTypeFullName: string
  resultDesc: string
}

/** What is to be inspected. */
export interface InspectionChoice {
  projectId?: string
  projectName?: string
  /** Empty for all rooms of the project. */
  selectDeviceSpaceIdList: string[]
}

export interface InspectionRun extends InspectionChoice {
  deviceSpaceNameStr: string
  deviceRepairTypeList: ServiceTypeNode[]
  /** The rooms, twice. */
  deviceSpaceList: RoomCheck[]
  roomCheckVoList: RoomCheck[]
  taskDesc: string
  taskBeginTime: string
  taskEndTime: string
  executePerson: string
  executePersonId: string
}

export interface SensorCheckEntry {
  sensorNo?: string
  name?: string
  /** A `SensorCheckStatus`. */
  itemCheckResult?: Code
  orderNo?: string
  /** 7 = there is no reading. */
  status?: Code
  /** With its unit. */
  parameter?: string
  /** A list of one or two limits as text, or "null". */
  threshold?: string
  createTime?: string
}

export interface RoomCheckReport {
  facilitySpaceName?: string
  picture?: string
  sensorCheckVoList: SensorCheckEntry[]
}

export interface ProjectInspectionDetail extends InspectionCounts {
  projectName?: string
  /** The runs whose orders belong to it. */
  businessIds: string[]
  roomCheckVoList: RoomCheckReport[]
}

export interface RemoteInspectionOrder {
  deviceFacilityName?: string
  areaName?: string
  detailedLocation?: string
  repairNo?: string
  createTime?: string
  handlerName?: string
  content?: string
  /** 1 = past its time. */
  isOverTime?: Code
  status?: Code
}

const root = '/app/device-remote-inspection'

export const getRemoteInspectionSummary = call<RemoteInspectionSummary, { userId: string; orgId: string }>(
  `GET ${root}/remote-inspection-info`,
  { empty: { ...noCounts, actualCount: 0, taskCollectList: [noCounts] } },
)
export const getRemoteInspectionHistory = callPage<
  RemoteInspectionRecord,
  { userId: string; projectName: string } & PageQuery
>(`GET ${root}/history`, { row: noCounts })

/** `facilitySpaceId` holds the ids of the rooms, with commas; empty for all. */
export const getRemoteInspectionFacilityData = callList<
  FacilityRoom,
  { projectId?: string; facilitySpaceId: string }
>('GET /app/remote/inspection/query/facility/data', { inProject: true })

export const getServiceTreeByOrgId = callList<ServiceTypeNode, { orgId: string; type: 1 }>(
  'GET /app/projectDeviceFacilityRepair/getServiceTreeByOrgId',
)
export const executeRemoteInspection = call<unknown, InspectionRun>('POST /app/remote/inspection/execute')

const projectDetail = <Values extends object>(path: string) =>
  call<ProjectInspectionDetail, Values>(`GET ${root}/remote-project/${path}`, {
    empty: { ...noCounts, businessIds: [], roomCheckVoList: [{ sensorCheckVoList: [] }] },
  })

/** As it stands now. */
export const getRemoteProjectDetail = projectDetail<{ projectId: string }>(':projectId')
/** As a run found it. */
export const getRemoteProjectHistoryDetail = projectDetail<{ projectId: string; businessId: string }>(
  'history/:projectId/:businessId',
)

export const getRemoteProjectOrders = callList<RemoteInspectionOrder, string[]>(
  `POST ${root}/remote-project/order`,
)
