import { sideOf } from '@estate/components/table-device-run-data/limits'
import { globalData } from '@estate/config/environment'

/** The limits in a text such as `["20","30"]`. */
const limitsOf = (threshold = '') =>
  ['', '[]', 'null'].includes(threshold) ? [] : threshold.slice(1, -1).replaceAll('"', '').split(',')

/** Reading and limits as texts: -1 below, 1 above, 0 within, or nothing to compare. */
export function compareToThreshold(parameter = '', threshold?: string) {
  const reading = parameter.replace(/[^\d.-]/g, '')
  return reading ? sideOf(Number(reading), limitsOf(threshold)) : 0
}

export function formatThreshold(threshold?: string) {
  const limits = limitsOf(threshold)
  if (!limits.length) return globalData.dataEmptyStr
  return limits.length === 1 ? `[上限${limits[0]}]` : threshold!.replaceAll('"', '')
}

export function pictureFileName(path: string) {
  const name = path.split('/').at(-1)!
  return name.includes('.') ? name : `${name}.png`
}
