import type { DataPoint, DeviceDetail, DpValue } from '@home/store/types'

/** What a device says of itself: values by data point, and when they were so. */
export interface DeviceReport {
  /** The device. */
  did?: string
  params?: Record<string, DpValue>
  time?: number
}

/**
 * The record with a report of the cloud in it; nothing if the report holds no news. Only values strictly newer
 * than the shown ones count, so that late and repeated reports never move a value backwards.
 */
export function withCloudReport(detail: DeviceDetail, report: DeviceReport): DeviceDetail | undefined {
  return withReport(detail, report, (shownAt, time) => shownAt < time)
}

/** The same for an answer of the gateway, which also counts at the time of the shown value. */
export function withLanReport(detail: DeviceDetail, report: DeviceReport): DeviceDetail | undefined {
  return withReport(detail, report, (shownAt, time) => shownAt <= time)
}

/** Where the cloud passes on what the device reports; gateways report nothing of their own. */
export function reportTopic(detail: DeviceDetail): string {
  const { deviceType, deviceId, productId, gatewayId, gatewayProductId } = detail
  if (deviceType === '1') return `/${gatewayProductId}/${gatewayId}/child/${deviceId}/properties/report`
  return deviceType === '2' ? `/${productId}/${deviceId}/properties/report` : ''
}

function withReport(
  detail: DeviceDetail,
  { params = {}, time = 0 }: DeviceReport,
  isNews: (shownAt: number, time: number) => boolean,
): DeviceDetail | undefined {
  let hasNews = false
  const update = (point: DataPoint): DataPoint => {
    const value = params[point.dpid]
    if (value === undefined || !isNews(Number(point.timestamp ?? 0), Number(time))) return point
    hasNews = true
    return { ...point, value, timestamp: time }
  }
  const dpDetailBO = detail.dpDetailBO?.map(update)
  const backlight = detail.backlight && update(detail.backlight)
  return hasNews ? { ...detail, dpDetailBO, backlight } : undefined
}
