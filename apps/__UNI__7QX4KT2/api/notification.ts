import { call, ownToast } from './call'

/** A message about one device, of several that came together. */
export interface NotificationSubMessage {
  notifyId: string
  notificationTypeDescription: string
  createTime?: string
  message: string
  deviceId: string
  productId?: string
}

export interface NotificationItem {
  notifyId: string
  /** Name of its kind. */
  notificationTypeDescription: string
  message: string
  /** "YYYY-MM-DD HH:mm:ss" */
  createTime?: string
  spaceName?: string
  readStatus?: boolean
  subMessageCount: number
  subMessageList: NotificationSubMessage[]
}

export interface NotificationPage {
  total: number
  /** By days, as they are shown. */
  records: { createDate: string; timestamp: number; notifyList: NotificationItem[] }[]
}

export interface NotificationDetail {
  avatar?: string
  subNotificationTypeDescription?: string
  message?: string
  spaceName?: string
  notificationType?: string
  /** "home_share": an invitation to a family. */
  subNotificationType?: string
  /** "origin": waits for an answer; "timeout": it is too late for one. */
  notifyStatus?: string
  /** Of an invitation. */
  payload?: { memberId?: string }
}

export interface NotificationSetting {
  warnMessage?: boolean
  homeMessage?: boolean
  systemMessage?: boolean
}

export const getUnreadCount = call<number>('GET /notification/v1/notify/size', { empty: 0 })

/** The messages after the one that is named. */
export const getNotificationPage = call<
  NotificationPage,
  { size: number; current: number; notificationType: string; notifyId: string | null }
>('GET /notification/v1/page', {
  empty: { total: 0, records: [{ notifyList: [{ subMessageCount: 0, subMessageList: [] }] }] },
})

export const deleteNotifications = call<unknown, { notifyIds: string[] }>(
  'POST /notification/v1/batch/delete',
)
export const markRead = call<unknown, { notifyIds: string[] }>('POST /notification/v1/batch/read/status')
export const markAllRead = call<unknown, { notificationType: string; userId?: string }>(
  'POST /notification/v1/batch/update/user/read/status',
)

export const getNotification = call<NotificationDetail, { notifyId: string }>(
  'GET /notification/v1/:notifyId',
)
/** For a message that the user has just opened; nobody waits for the answer. */
export const markOneRead = call<unknown, { notifyId: string }>(
  'PUT /notification/v1/read/status?notifyId=:notifyId',
  ownToast,
)
export const updateNotifyStatus = call<unknown, { notifyId: string; notifyStatus: 'warn_confirm' }>(
  'PUT /notification/v1/notify/status',
)
export const answerInvitation = call<unknown, { answer: 'accept' | 'refuse'; memberId: string }>(
  'POST /space/v1/member/invite/:answer?memberId=:memberId',
  ownToast,
)

export const getNotificationSetting = call<NotificationSetting>('GET /notification/v1/user/setting', {
  empty: {},
})
export const changeNotificationSetting = call<unknown, NotificationSetting>(
  'PUT /notification/v1/user/setting',
)
