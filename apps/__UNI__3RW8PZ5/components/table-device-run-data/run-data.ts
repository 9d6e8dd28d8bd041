import type { JudgedMetric } from '@estate/common/api/equipment/remote-inspection'
import type { CabinetMetric } from '@estate/common/api/work-order/work-order'
import { globalData } from '@estate/config/environment'
import { sideOf } from './limits'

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
  const side = sideOf(Number(value), metrics)
  if (!side) return [normal, '正常', dark] as const
  return [alarm, `${propertyName}过${side < 0 ? '低' : '高'}告警`, '#FDAD4E'] as const
}

/** The judgement as an inspection records it. What is offline or has no limits is no alarm. */
export function classifySensorReading(metric: CabinetMetric): JudgedMetric {
  const [status, text] = judge(metric)
  const isJudged = status === alarm || status === normal
  return { ...metric, itemResultType: status === alarm ? 2 : 1, itemResultDesc: isJudged ? text : '' }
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
