/*
 * Fills a world's list of notifications and provides the function that puts new ones into it.
 * `notify` places each entry at the front, so `addNotifications` adds a user's entries from the
 * oldest to the newest: first the bulk made from the samples, then three special ones for the
 * owner from the last quarter of an hour. Each user's entries thus stand newest first without
 * sorting, as long as that order is kept.
 */
import type { HomeWorld, Notification } from './world'

const hour = 3600_000

/** Tells a user something. */
export function notify(
  world: HomeWorld,
  notification: Omit<Notification, 'notifyId' | 'time'> & { time?: number },
) {
  // The spread comes last, so that a time given by the caller replaces the present one.
  world.notifications.unshift({ notifyId: world.newId(), time: Date.now(), ...notification })
}

type Sample = Pick<Notification, 'notificationType' | 'subject' | 'message'>

const warning = (subject: string, message: string): Sample => ({
  notificationType: 'warn_message',
  subject,
  message,
})

const samples: Sample[] = [
  warning('门磁告警', '入户门磁检测到门被打开'),
  warning('门锁告警', '推拉门锁电量低，请及时更换电池'),
  { notificationType: 'home_message', subject: '成员变更', message: '周宁修改了家庭中的昵称' },
  warning('燃气告警', '厨房检测到燃气浓度异常，燃气阀已自动关闭，请开窗通风并检查灶具，确认安全后再打开阀门'),
  { notificationType: 'system_message', subject: '设备升级', message: '多模网关有新的固件版本' },
  { notificationType: 'system_message', subject: '场景执行', message: '场景“离家”执行成功' },
]

/** The emergency buttons of several devices, pressed within a moment. */
function emergency(world: HomeWorld): Omit<Notification, 'notifyId' | 'user'> {
  // Names without a device drop out here, so the number in the subject agrees with the length of
  // `alarms`.
  const devices = ['卧室紧急按钮', '多模网关', '客厅开关'].flatMap(name => world.device(name) ?? [])
  return {
    ...warning('紧急求助', `${devices.length}个设备触发了紧急求助`),
    spaceName: '林家',
    time: Date.now() - hour / 4,
    alarms: devices.map(device => ({ device, message: device.deviceName })),
  }
}

/** What users were told over the last months: one of them 2,000 things. */
export function addNotifications(world: HomeWorld) {
  for (const [user, count] of [
    ['owner', 1997],
    ['member', 130],
  ] as const) {
    // Counting down adds the oldest first: index 1997 lies about 191 days back, index 1 only 69
    // minutes (0.5 × 2.3 hours). The four newest of these stay unread.
    for (let index = count; index > 0; index--) {
      const sample = samples[index % samples.length]!
      const time = Date.now() - (index - 0.5) * 2.3 * hour
      const spaceName = sample.notificationType === 'system_message' ? undefined : '林家'
      notify(world, { ...sample, user, time, spaceName, isRead: index > 4 })
    }
  }
  notify(world, { ...emergency(world), user: 'owner' })
  notify(world, {
    ...warning('漏水告警', '阳台检测到漏水'),
    user: 'owner',
    spaceName: '林家',
    notifyStatus: 'origin',
    time: Date.now() - hour / 5,
  })
  notify(world, {
    user: 'owner',
    notificationType: 'home_message',
    subNotificationType: 'home_share',
    subject: '家庭邀请',
    message: '周宁邀请您加入“度假屋”',
    spaceName: '度假屋',
    notifyStatus: 'timeout',
    time: Date.now() - hour / 6,
  })
}
