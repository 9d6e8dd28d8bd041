import type { DpValue } from '../store/types'
import { callList } from './call'

/** One change of a device's data point. */
export interface SwitchLogEntry {
  id: string
  timestamp: number | string
  type: string
  value: DpValue
  /** What the value of a point that isn't on or off says. */
  formatValue?: string
  propertyAnotherName?: string
}

export const getSwitchLog = callList<
  SwitchLogEntry,
  { deviceId: string; startTimestamp: number; endTimestamp: number }
>('POST /device/v1/device/properties/log')
