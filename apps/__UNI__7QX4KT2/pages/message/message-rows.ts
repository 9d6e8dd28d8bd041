import type { NotificationItem, NotificationPage } from '@home/api/notification'

/** A message with the day under whose heading it stands. */
export type MessageRow = NotificationItem & { day: number; dayTitle: string }

export const messageRows = ({ records }: NotificationPage): MessageRow[] =>
  records.flatMap(({ timestamp, createDate, notifyList }) =>
    notifyList.map(message => ({ ...message, day: timestamp, dayTitle: createDate })),
  )
