import { randomInt } from 'node:crypto'
import { byDay } from '@platform/dates'
import type { LockPasswordRecord } from '@home/api/lock'
import { credentialTypes } from '@home/pages/doorlock/credentials'
import type { Lock } from '../locks'
import type { HomeWorld } from '../world'
import { found, Refusal, type Services } from './service'

const root = 'POST /device/v1/smart/door/lock'
const maximum = 10

const lockOf = (world: HomeWorld, deviceId: string) => found(world.locks[deviceId], '门锁')

/** The latest alarm, and how many nobody has read. */
function alarmsOf({ log }: Lock) {
  const alarms = log.filter(({ alarmType }) => alarmType === '0')
  return { latest: alarms[0], messageAmount: alarms.filter(({ readStatus }) => !readStatus).length }
}

/** The lock that has a password, and the password. */
function findPassword(world: HomeWorld, id: string) {
  for (const lock of Object.values(world.locks)) {
    const password = lock.passwords.find(password => password.id === id)
    if (password) return { lock, password }
  }
  throw new Refusal('密码不存在')
}

/** Door locks: their log, their members, and what opens them. */
export const lockServices: Services = {
  [`${root}/get-base-info`]({ world, values }) {
    const lock = lockOf(world, values.deviceId)
    const { latest, messageAmount } = alarmsOf(lock)
    return {
      batteryState: lock.batteryState,
      guardianDay: lock.guardianDay,
      memberAmount: lock.members.length,
      message: latest?.recordInfo,
      messageTime: latest?.createTime,
      messageAmount,
    }
  },

  [`${root}/get-device-alarm-info`]({ world, values }) {
    const lock = lockOf(world, values.deviceId)
    const { latest, messageAmount } = alarmsOf(lock)
    const { recordInfo, createTime } = latest ?? {}
    return { guardianDay: lock.guardianDay, recordInfo, createTime, messageAmount }
  },

  [`${root}/get-device-alarm-page`]({ world, values: { deviceId, alarmType, pageNo, pageSize } }) {
    const entries = lockOf(world, deviceId).log.filter(entry => entry.alarmType === alarmType)
    const shown = entries.slice((pageNo - 1) * pageSize, pageNo * pageSize)
    return {
      total: entries.length,
      subData: byDay(shown, ({ createTime }) => createTime).map(({ day, rows }) => ({
        date: day.replaceAll('-', '/'),
        dataList: rows.map(({ id, recordInfo, createTime, readStatus }) => ({
          id,
          recordInfo,
          createTime: String(createTime),
          readStatus,
        })),
      })),
    }
  },

  [`${root}/update-device-alarm-state`]({ world, values: { messageIdList, readStatus } }) {
    const ids = new Set(messageIdList)
    for (const { log } of Object.values(world.locks)) {
      for (const entry of log) if (ids.has(entry.id)) entry.readStatus = readStatus
    }
  },

  [`${root}/get-device-user-list`]: ({ world, values }) =>
    lockOf(world, values.deviceId).members.map(({ userId, nickName, unlockList }) => ({
      userId,
      nickName,
      unlockFingerprintCount: unlockList.unlock_fingerprint!.length,
      unlockPasswordCount: unlockList.unlock_password!.length,
      unlockCardCount: unlockList.unlock_card!.length,
      unlockFaceCount: unlockList.unlock_face!.length,
    })),

  [`${root}/get-device-user-detail`]({ world, values }) {
    const { members } = lockOf(world, values.deviceId)
    const { nickName, unlockList } = found(
      members.find(({ userId }) => userId === values.userId),
      '成员',
    )
    return { url: '', nickName, unlockList }
  },

  [`${root}/update-device-user`]({ world, values: { deviceId, userId, nickName } }) {
    found(
      lockOf(world, deviceId).members.find(member => member.userId === userId),
      '成员',
    ).nickName = nickName
  },

  [`${root}/get-password-list`]: ({ world, values: { deviceId, passwordType } }) =>
    lockOf(world, deviceId).passwords.filter(password => password.passwordType === String(passwordType)),

  [`${root}/update-password-name`]({ world, values: { passwordId, passwordName } }) {
    findPassword(world, passwordId).password.passwordName = passwordName
  },

  [`${root}/delete-password`]({ world, values: { passwordIdList } }) {
    for (const id of passwordIdList as string[]) {
      const { lock } = findPassword(world, id)
      lock.passwords = lock.passwords.filter(password => password.id !== id)
      delete lock.codes[id]
    }
  },

  [`${root}/generate-random-temp-password`]: () => ({
    passwordContent: String(randomInt(10_000_000)).padStart(7, '0'),
  }),

  [`${root}/add-temp-password`]({ world, values: { deviceId, passwordContent, ...wishes } }) {
    const lock = lockOf(world, deviceId)
    const temporary = lock.passwords.filter(password => password.passwordType === credentialTypes.temporary)
    if (temporary.length >= maximum) throw new Refusal('临时密码已满')
    if (Object.values(lock.codes).includes(passwordContent)) throw new Refusal('密码已存在')
    if (wishes.expirationTime <= wishes.effectiveTime) throw new Refusal('失效时间必须晚于生效时间')
    const password: LockPasswordRecord = { ...wishes, id: world.newId() }
    lock.passwords.push(password)
    lock.codes[password.id] = passwordContent
  },
}
