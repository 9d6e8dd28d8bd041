import type { DeviceQrType } from '../work-order/work-order'
import { call } from '../call'
import type { EvidenceConfig } from '../patrol/check'
import type { FlowCheck } from './flow'

type Code = number | string

/** One stop of a site inspection: a device or a room. */
export interface SiteInspectionPoint {
  inspectionPointId: string
  inspectionPointName: string
  region?: string
  /** 0 device, 1 room. */
  inspectionPointType: Code
  /** What the point's code marks; it carries the id of the device, the room or the point itself. */
  qrCodeType?: DeviceQrType
  deviceId?: string
  facilitySpaceId?: string
  /** 0 = not signed in, 3 = done. */
  checkStatus: Code
  /** 1 in order, 2 abnormal. */
  checkResult?: Code
}

export interface SiteInspectionOrder {
  orderNo: string
  projectId: string
  /** 5 = somebody is assigned, 7 = closed, 9 = hung up. */
  status: Code
  /** "1" = past its planned end. */
  isOverTime?: Code
  /** 1 finished, 2 finished too late, 3 overdue, 4 closed. */
  state?: Code
  taskDesc?: string
  taskBeginTime?: string
  taskEndTime?: string
  handlerId?: string
  handlerName?: string
  /** Who was planned for it. */
  responsePerson?: string
  total: number
  remain: number
  exceptional: number
  totalItem: number
  exceptionalItem: number
  buttons?: Code[]
  points?: SiteInspectionPoint[]
  overTime?: string
  executeBeginTime?: string
  executeEndTime?: string
  standardHours?: string
  costTime?: string
  projectWorkflowCheck?: FlowCheck
}

export interface SiteInspectionItemGroup {
  inspectionName: string
  /** `itemCheckResult` above 1 is abnormal. */
  items: { inspectionItemId: string; inspectionItem: string; itemCheckResult?: Code }[]
}

export interface SiteInspectionPointItems {
  inspectionPointName: string
  inspectionPointType: Code
  deviceName?: string
  facilitySpaceName?: string
  inspectionItemCount: number
  exceptionalItemCount: number
  /** A point in order needs evidence too. */
  isLink?: Code | boolean
  siteInspectionStandards: SiteInspectionItemGroup[]
}

/** What was found; the addresses are paths below the service address. */
export interface SiteInspectionIssue {
  issueDesc: string
  picture1?: string
  picture2?: string
  picture3?: string
  video?: string
}

export interface PointReference {
  inspectionPointId: string
  orderNo: string
}

export interface PointResultSubmission extends PointReference {
  projectId: string
  inspectionPointName?: string
  checkResult: 1 | 2
  /** Left out for a further problem at a point that is done. */
  siteInspectionStandards?: SiteInspectionItemGroup[]
  /** Raises a repair of the service. */
  submitOrder?: boolean
  serviceId?: string
  addServiceId?: string
  inspectionPointIssues?: SiteInspectionIssue[]
}

export const getSiteInspectionDetail = call<SiteInspectionOrder, { orderNo: string }>(
  'GET /app/siteInspection/detail',
  {
    mustExist: true,
    empty: {
      total: 0,
      remain: 0,
      exceptional: 0,
      totalItem: 0,
      exceptionalItem: 0,
      points: [{ checkStatus: 0 }],
    },
  },
)
export const getSiteInspectionItems = call<SiteInspectionPointItems, PointReference>(
  'GET /app/siteInspection/items',
  { empty: { inspectionItemCount: 0, exceptionalItemCount: 0, siteInspectionStandards: [{ items: [] }] } },
)
export const signInSiteInspectionPoint = call<unknown, PointReference & { id?: string; type?: string }>(
  'GET /app/siteInspection/signIn',
)
export const submitSiteInspectionIssue = call<unknown, PointResultSubmission>(
  'POST /app/siteInspection/issue',
)
export const getSiteInspectionIssues = call<
  { inspectionPointName?: string; issues: (SiteInspectionIssue & { issueId: string })[] },
  PointReference
>('GET /app/siteInspection/issue', { empty: { issues: [] } })

/** What the project asks for at a point; 1 = required. */
export interface InspectionGlobalConfig extends EvidenceConfig {
  /** Signing in by the point's code. */
  scanQrCode?: Code
}

export const getInspectionGlobalConfig = call<InspectionGlobalConfig, { projectId?: string }>(
  'GET /app/device-inspection-global-config/:projectId',
  { inProject: true, empty: {} },
)

/** Ends the order, with its figures. */
export const completeSiteInspection = call<
  unknown,
  {
    repairNo: string
    status: Code
    pointTotal: number
    exceptionalPointTotal: number
    /** 2 = something was abnormal. */
    inspectionStatus: 1 | 2
    spaceCount: number
    exceptionalSpaceCount: number
  }
>('POST /app/deviceInspectionFlowAction/completionFeedback', { inProject: true })
