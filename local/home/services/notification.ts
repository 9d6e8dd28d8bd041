import type { NotificationSetting } from '@home/api/notification'
import { byDay, momentOf } from '@platform/dates'
import type { HomeWorld, Notification } from '../world'
import { found, type Call, type Services } from './service'

const kinds = { warn_message: '告警', home_message: '家庭', system_message: '通知' }

const listItem = (notification: Notification) => {
  const { notifyId, notificationType, message, time, spaceName, isRead, alarms = [] } = notification
  return {
    notifyId,
    notificationTypeDescription: kinds[notificationType],
    message,
    createTime: momentOf(time),
    spaceName,
    readStatus: isRead ?? false,
    subMessageCount: alarms.length,
    subMessageList: alarms.map(({ device, message }, index) => ({
      notifyId: `${notifyId}${index}`,
      notificationTypeDescription: notification.subject,
      createTime: momentOf(time),
      message,
      deviceId: device.deviceId,
      productId: device.productId,
    })),
  }
}

/** "/notification/…": what each user was told, and wants to be told. */
export function notificationServices(world: HomeWorld): Services {
  const settings: Record<string, NotificationSetting> = {}
  const settingOf = (user: string) =>
    (settings[user] ??= { warnMessage: true, homeMessage: true, systemMessage: true })

  const own = ({ user, values }: Call) => {
    const { notificationType = 'all' } = values
    return world.notifications.filter(
      entry => entry.user === user.id && ['all', entry.notificationType].includes(notificationType),
    )
  }
  const one = (call: Call) =>
    found(
      own(call).find(({ notifyId }) => notifyId === call.values.notifyId),
      '消息',
    )
  const named = (call: Call) => {
    const ids = new Set(call.values.notifyIds)
    return own(call).filter(({ notifyId }) => ids.has(notifyId))
  }
  const read = (entries: Notification[]) => entries.forEach(entry => (entry.isRead = true))

  return {
    /** With an id: what comes after that message. */
    'GET /notification/v1/page'(call) {
      const { size, notifyId } = call.values
      const all = own(call)
      const start = notifyId ? all.findIndex(entry => entry.notifyId === notifyId) + 1 : 0
      const page = all.slice(start, start + Number(size))
      return {
        total: all.length,
        records: byDay(page, ({ time }) => time).map(({ day, rows }) => ({
          createDate: day,
          timestamp: new Date(`${day}T00:00:00`).getTime(),
          notifyList: rows.map(listItem),
        })),
      }
    },
    'POST /notification/v1/batch/delete'(call) {
      const gone = new Set(named(call))
      world.notifications = world.notifications.filter(entry => !gone.has(entry))
    },
    'POST /notification/v1/batch/read/status': call => read(named(call)),
    'POST /notification/v1/batch/update/user/read/status': call => read(own(call)),
    'PUT /notification/v1/read/status?notifyId': call => read([one(call)]),
    'PUT /notification/v1/notify/status'(call) {
      one(call).notifyStatus = call.values.notifyStatus
    },

    'GET /notification/v1/notify/size': call => own(call).filter(({ isRead }) => !isRead).length,

    'GET /notification/v1/user/setting': ({ user }) => settingOf(user.id),
    'PUT /notification/v1/user/setting': ({ user, body }) => void Object.assign(settingOf(user.id), body),

    'GET /notification/v1/:notifyId'(call) {
      const { notificationType, subNotificationType, subject, message, spaceName, avatar, ...rest } =
        one(call)
      return {
        notificationType,
        subNotificationType,
        subNotificationTypeDescription: subject,
        message,
        spaceName,
        avatar,
        notifyStatus: rest.notifyStatus,
        payload: rest.memberId && { memberId: rest.memberId },
      }
    },
  }
}
