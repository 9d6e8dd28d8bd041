/*
 * Turns the answers about a device or gateway replacement into one Outcome. Undefined means that
 * no ending is known yet, so a caller must tell it apart from isDone being false, which is a
 * failure.
 */
import { momentOf } from '@platform/dates'
import type { DeviceReplacement, GatewayReplacement } from '@home/api/replacement'

export interface Outcome {
  isDone: boolean
  text: string
}

/** 12:10 still counts as the morning. */
function timeLabel(time?: string | number) {
  if (!time) return ''
  // Characters 11 to 15 of '2025-03-01 15:30:00' are '15:30'.
  const clock = momentOf(time).slice(11, 16)
  return `${Number(clock.slice(0, 2)) > 12 ? '下午' : '上午'} ${clock} `
}

/** How a replacement has ended; nothing while it goes on. */
export function deviceOutcome(answer?: DeviceReplacement): Outcome | undefined {
  // A missing answer leaves code undefined and so counts as still going on.
  const { code, finishTime, newDeviceName, oldDeviceName } = answer ?? {}
  if (code === 0) return { isDone: false, text: '设备替换失败，数据已还原！如需替换请重新操作' }
  if (code === 2) return { isDone: false, text: '替换超时' }
  if (code !== 1) return undefined
  return { isDone: true, text: `${timeLabel(finishTime)}${newDeviceName}替换${oldDeviceName}成功` }
}

export function gatewayOutcome({ replaceStatus }: Partial<GatewayReplacement> = {}): Outcome | undefined {
  // Success carries an empty text, so isDone has to be tested, not the text.
  if (replaceStatus === 'success') return { isDone: true, text: '' }
  if (replaceStatus !== 'fail' && replaceStatus !== 'timeout') return undefined
  return { isDone: false, text: '网关替换失败，数据已还原如需替换请重新操作' }
}
