/*
 * Lists, reads and downloads the reports of site inspections and of remote ones. Both kinds offer
 * a page of rows, one report in detail and a file. The ids differ between these: a site report is
 * read by `repairNo` and a remote one by `businessId`, while both files are asked for by
 * `reportNo`. The zero counts given to the pages and details also supply the types of the figures.
 */
import type { PageQuery } from '@platform/pager'
import { call, callPage } from '../call'
import type { SiteInspectionIssue } from './local-inspection'
import { noCounts, type InspectionCounts, type SensorCheckEntry } from './remote-inspection'

/**
 * The same code may be 2 or "2", so a strict comparison with one form misses the other.
 */
type Code = number | string

/** Equipment rooms and points, and those found abnormal. */
const noSiteCounts = { spaceCount: 0, exceptionalSpaceCount: 0, pointTotal: 0, exceptionalPointTotal: 0 }
/**
 * Taken from the constant, so a count added there becomes required in the heads and joins the
 * defaults of page and detail.
 */
type SiteCounts = typeof noSiteCounts

interface SiteReportHead extends SiteCounts {
  reportNo: string
  projectName?: string
  inspectionTime?: string
  inspector?: string
}

/** 1 = qualified, 2 = abnormal. */
export type SiteReportRow = SiteReportHead & { inspectionStatus?: Code }

/** Codes of the filter and the searched name; each is sent, also when it is empty. */
export interface SiteReportQuery {
  inspectionStatus: string
  dataType: string
  inspector: string
}

export const getSiteReportPage = callPage<SiteReportRow, SiteReportQuery & PageQuery>(
  'GET /app/siteInspection/taskReport/page',
  { inProject: true, row: noSiteCounts },
)

export interface SiteReport extends SiteReportHead {
  siteInspectionPointItems: {
    tabName: string
    siteInspectionStandards: {
      /** `itemCheckResult` 2 is abnormal. */
      items: { inspectionItem: string; itemCheckResult?: Code }[]
    }[]
    /**
     * Problems belong to the whole tab, beside its standards, and not to a single item.
     */
    inspectionPointIssueVo: SiteInspectionIssue[]
  }[]
}

export const getSiteReport = call<SiteReport, { repairNo: string }>(
  'GET /app/siteInspection/taskReport/detail',
  {
    mustExist: true,
    empty: {
      ...noSiteCounts,
      siteInspectionPointItems: [{ siteInspectionStandards: [{ items: [] }], inspectionPointIssueVo: [] }],
    },
  },
)

interface RemoteReportHead extends InspectionCounts {
  reportNo: string
  projectName?: string
  taskBeginTime?: string
  executePerson?: string
}

/**
 * `businessId` is declared on the row and not on the report, so keep it from here for
 * `getRemoteReport`.
 */
export type RemoteReportRow = RemoteReportHead & { businessId: string; checkResult?: Code }

export interface RemoteReportQuery {
  userId: string
  checkResult: string
  inspectDateType: string
  executePerson: string
}

export const getRemoteReportPage = callPage<RemoteReportRow, RemoteReportQuery & PageQuery>(
  'GET /app/device-remote-inspection/report-list',
  { inProject: true, row: noCounts },
)

/** A sensor as a report shows it. */
export interface ReportedSensor extends SensorCheckEntry {
  /** What it measures. */
  checkName?: string
  itemResultDesc?: string
  distributeTime?: string
}

export interface ReportedRoom {
  facilitySpaceName?: string
  cameraNo?: string
  /** None of a room without a camera, or whose camera was offline. */
  picUrlList?: string[]
  /** 1 = normal; this and `checkResult`. */
  cameraResult?: Code
  /**
   * May be missing: `getRemoteReport` gives an empty room list as its default, with nothing for
   * the fields of a room.
   */
  sensorCheckVoList?: ReportedSensor[]
  checkResult?: Code
  resultDesc?: string
}

export interface RemoteReport extends RemoteReportHead {
  /** The rooms in one text. */
  pointNames?: string
  roomCheckVoList: ReportedRoom[]
}

export const getRemoteReport = call<RemoteReport, { businessId: string }>(
  'GET /app/device-remote-inspection/remote/:businessId',
  { mustExist: true, empty: { ...noCounts, roomCheckVoList: [] } },
)

/**
 * `as const` keeps "arraybuffer" a literal type; without it `responseType` would widen to
 * `string`.
 */
const asFile = { asQuery: true, responseType: 'arraybuffer' } as const

export const downloadSiteReport = call<ArrayBuffer, { reportNo: string }>(
  'POST /app/deviceinspectionpdfreport/download',
  asFile,
)
export const downloadRemoteReport = call<ArrayBuffer, { reportNo: string }>(
  'POST /app/deviceinspectionpdfreport/download/remote',
  asFile,
)
