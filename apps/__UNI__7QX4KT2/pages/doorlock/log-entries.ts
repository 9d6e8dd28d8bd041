import { dayOf, momentOf } from '@platform/days'
import type { LockLogPage } from '../../api/lock'
import type { LogEntry } from '../../components/day-log/day-lines'

/** "03月02日", or "今天" for a day with today's month and day. */
function dayTitle(date?: string) {
  const [, month, day] = dayOf(date).split('-')
  if (!day) return ''
  return dayOf(Date.now()).endsWith(`-${month}-${day}`) ? '今天' : `${month}月${day}日`
}

export const logEntries = ({ subData }: LockLogPage): LogEntry[] =>
  subData.flatMap(({ date, dataList }) =>
    dataList.map(({ recordInfo, createTime }) => ({
      day: date,
      dayTitle: dayTitle(date),
      text: recordInfo,
      time: momentOf(createTime).slice(11),
    })),
  )

export const unreadIds = ({ subData }: LockLogPage): string[] =>
  subData.flatMap(({ dataList }) => dataList.filter(({ readStatus }) => !readStatus).map(({ id }) => id))
