import { EquipmentNodeKey } from '@estate/common/api/equipment/flow'
import type { SiteInspectionOrder, SiteInspectionPoint } from '@estate/common/api/equipment/local-inspection'
import { stateColours, type RouteCount } from '@estate/components/route/route-point'

const isQualified = ({ checkResult }: SiteInspectionPoint) => Number(checkResult) === 1
const isAbnormal = ({ checkResult }: SiteInspectionPoint) => Number(checkResult) === 2

export const isDone = ({ checkStatus }: SiteInspectionPoint) => Number(checkStatus) === 3

/** Every point has its result; an order without points has nothing left to do. */
export const isInspected = ({ points = [] }: Pick<SiteInspectionOrder, 'points'>) => points.every(isDone)

/** The figures over the route: what is left, or what was looked at in all. */
export function countsOf(order: SiteInspectionOrder): RouteCount[] {
  const all = { name: '应检点位', value: order.total }
  const abnormal = { name: '异常点位', value: order.exceptional, isError: true }
  return Number(order.isOverTime) === 1 || Number(order.status) === 99
    ? [
        all,
        abnormal,
        { name: '应检项', value: order.totalItem },
        { name: '异常项', value: order.exceptionalItem, isError: true },
      ]
    : [all, { name: '剩余点位', value: order.remain }, abnormal]
}

export function stateOf(point: SiteInspectionPoint) {
  if (Number(point.checkStatus) === 0) return { text: '未签到' }
  if (isQualified(point)) return { text: '点位合格', colour: stateColours.good }
  return isAbnormal(point) ? { text: '点位异常', colour: stateColours.bad } : { text: '已签到' }
}

/** What can be done at a point: begin or go on with its check, or add a problem where that says something new. */
export function actionAt(
  { buttons = [] }: Pick<SiteInspectionOrder, 'buttons'>,
  point: SiteInspectionPoint,
  isEvidenceAsked: boolean,
) {
  if (
    !buttons.map(Number).includes(EquipmentNodeKey.FINISH) ||
    (isDone(point) && isQualified(point) && !isEvidenceAsked)
  )
    return undefined
  if (isDone(point)) return 'append'
  return Number(point.checkStatus) === 0 ? 'signIn' : 'check'
}

/** What the code at the point says. */
export function codeOf(point: SiteInspectionPoint) {
  const ids = {
    DEVICE_INFO: point.deviceId,
    FACILITY_SPACE: point.facilitySpaceId,
    INSPECTION_POINT: point.inspectionPointId,
  }
  return { type: point.qrCodeType, id: point.qrCodeType && ids[point.qrCodeType] }
}

/** The figures with which an order ends. */
export function completionOf(order: SiteInspectionOrder) {
  const points = order.points ?? []
  const spaces = points.filter(({ inspectionPointType }) => Number(inspectionPointType) === 1)
  return {
    repairNo: order.orderNo,
    status: order.status,
    pointTotal: order.total,
    exceptionalPointTotal: order.exceptional,
    inspectionStatus: points.some(isAbnormal) ? (2 as const) : (1 as const),
    spaceCount: spaces.length,
    exceptionalSpaceCount: spaces.filter(isAbnormal).length,
  }
}
