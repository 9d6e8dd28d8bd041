import { clockOf, momentOf, twoDigits } from '@platform/dates'
import type { LockLogPage } from '@home/api/lock'
import type { LogEntry } from '@home/components/day-log/day-lines'

/** "03月02日", whatever signs stand between the parts of the date. */
function monthAndDay(date?: string | number) {
  const [, month, day] = momentOf(date).match(/\d+/g) ?? []
  return day ? `${twoDigits(Number(month))}月${twoDigits(Number(day))}日` : ''
}

/** The same, or "今天" for a day with today's month and day. */
const dayTitle = (date?: string) => {
  const title = monthAndDay(date)
  return title === monthAndDay(Date.now()) ? '今天' : title
}

export const logEntries = ({ subData }: LockLogPage): LogEntry[] =>
  subData.flatMap(({ date, dataList }) =>
    dataList.map(({ recordInfo, createTime }) => ({
      day: date,
      dayTitle: dayTitle(date),
      text: recordInfo,
      time: clockOf(createTime),
    })),
  )

export const unreadIds = ({ subData }: LockLogPage): string[] =>
  subData.flatMap(({ dataList }) => dataList.filter(({ readStatus }) => !readStatus).map(({ id }) => id))
