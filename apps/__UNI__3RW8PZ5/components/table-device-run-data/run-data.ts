import type { CabinetMetric } from '../../common/api/work-order/work-order'
import { globalData } from '../../config/environment'

/** A measured value with its judgement. */
export interface RunDataRow extends CabinetMetric {
  localStatus: number
  localCheckDesc: string
  localTextColor: string
}

const [offline, alarm, unjudged, normal] = [1, 2, 3, 5]
const dark = '#323232'

function judge({ onlineStatus, metrics = [], value, propertyName }: CabinetMetric) {
  if (onlineStatus !== '在线') return [offline, '离线', '#F26B6B'] as const
  if (!metrics.length || !Number(value)) return [unjudged, globalData.dataEmptyStr, dark] as const
  const [low, high] = metrics.length > 1 ? metrics.map(Number) : [-Infinity, Number(metrics[0])]
  if (Number(value) < low!) return [alarm, `${propertyName}过低告警`, '#FDAD4E'] as const
  if (Number(value) > high!) return [alarm, `${propertyName}过高告警`, '#FDAD4E'] as const
  return [normal, '正常', dark] as const
}

/** Judges every value by its thresholds; what needs a look comes first. */
export const classifyRunData = (list: CabinetMetric[] = []): RunDataRow[] =>
  list
    .map(row => {
      const [localStatus, localCheckDesc, localTextColor] = judge(row)
      return { ...row, localStatus, localCheckDesc, localTextColor }
    })
    .sort(
      (a, b) =>
        a.localStatus - b.localStatus || (b.propertyName ?? '').localeCompare(a.propertyName ?? '', 'zh-CN'),
    )

/** "[20,30]", or "[30]" for a value that can only be too high. */
export const thresholdText = ({ metrics = [] }: CabinetMetric) =>
  metrics.length ? `[${metrics.slice(0, 2).join()}]` : undefined
