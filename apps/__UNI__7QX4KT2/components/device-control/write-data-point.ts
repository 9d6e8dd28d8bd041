import { whileLoading } from '@platform/loading'
import { toast } from '@platform/toast'
import type { DpControls } from '@home/store/types'
import type { ControlTarget } from './control-target'

export interface WriteOptions {
  /** Refuses with this text while the device is offline; without it the answer decides. */
  offlineText?: string
  /** Nothing else can be touched until the answer is here. */
  hasMask?: boolean
  /** Told after a success. */
  doneText?: string
}

/**
 * Writes from a settings page: `writeDataPoint(deviceTarget(deviceId), { 2: 5 }, { hasMask: true })`. The record
 * takes the values once they are accepted; a failure is told. Resolves to whether they were accepted.
 */
export async function writeDataPoint(target: ControlTarget, values: DpControls, options: WriteOptions = {}) {
  const { offlineText, hasMask, doneText } = options
  if (offlineText && !target.isOnline()) {
    toast(offlineText)
    return false
  }
  const sending = target.send(values)
  const failure = await (hasMask ? whileLoading(sending) : sending)
  toast(failure || doneText)
  return !failure
}
