import type { LockPasswordRecord } from '@home/api/lock'
import { weekPickerDays } from '@home/components/device-task/task-time'

/** What opens a lock, by `passwordType`; a temporary password is one too. */
export const credentialTypes = { password: '0', fingerprint: '1', card: '2', temporary: '3' }

/** The number on the lock, with the user's name for it. */
export const credentialText = ({ passwordId = '', passwordName }: LockPasswordRecord) =>
  passwordName ? `${passwordId}(${passwordName})` : String(passwordId)

/** When a temporary password opens the lock, line by line. */
export function validityLines(password: LockPasswordRecord): string[] {
  const { effectiveTime = '', expirationTime = '', isRepeated, weekendDays = [] } = password
  const days = weekendDays.flatMap(
    code => weekPickerDays.find(({ key }) => String(key) === String(code)) ?? [],
  )
  return [
    `开始时间：${effectiveTime}`,
    `结束时间：${expirationTime}`,
    ...(isRepeated
      ? [
          `可使用星期：${days.map(({ title }) => `星期${title}`).join(',')}`,
          `时间段：${password.periodStart}-${password.periodEnd}`,
        ]
      : [`使用次数：${password.repeatCount ?? ''}次`]),
  ]
}
