import type { LockPasswordRecord } from '@home/api/lock'
import { credentialTypes } from '@home/pages/doorlock/credentials'
import type { HomeWorld } from './world'

export interface LockLogRecord {
  id: string
  /** "0" alarm, "1" operation. */
  alarmType: string
  recordInfo: string
  createTime: number
  readStatus: boolean
}

interface Member {
  userId: string
  nickName: string
  /** Texts of the credentials, by kind. */
  unlockList: Record<string, string[]>
}

/** What the cloud keeps of a door lock. The latest entry of the log comes first. */
export interface Lock {
  batteryState: string
  guardianDay: number
  log: LockLogRecord[]
  members: Member[]
  passwords: LockPasswordRecord[]
  /** The digits of the temporary passwords, by id; they never leave the lock again. */
  codes: Record<string, string>
}

const hour = 3600_000
const kinds = ['unlock_fingerprint', 'unlock_password', 'unlock_card', 'unlock_face']
const ways = ['指纹', '密码', '卡片', '人脸']
const people = ['林晓', '周宁', '林奶奶']
const alarms = ['门未关好', '多次开锁失败', '门锁电量低', '有人在门外逗留']

/** Entries at even distances, back from now. */
export const makeLog = (
  world: HomeWorld,
  alarmType: string,
  { count, distance }: { count: number; distance: number },
): LockLogRecord[] =>
  Array.from({ length: count }, (_, index) => ({
    id: world.newId(),
    alarmType,
    recordInfo:
      alarmType === '0'
        ? alarms[index % alarms.length]!
        : `${people[index % 3]}使用${ways[(index >> 1) % 4]}开锁`,
    createTime: Date.now() - hour - index * distance,
    readStatus: alarmType === '0' && index > 0,
  }))

function makeMembers(world: HomeWorld): Member[] {
  const counts = [
    [2, 1, 1, 1],
    [1, 1, 0, 0],
    [1, 0, 1, 0],
  ]
  return people.map((nickName, person) => ({
    userId: world.newId(),
    nickName,
    unlockList: Object.fromEntries(
      kinds.map((kind, index) => [
        kind,
        Array.from({ length: counts[person]![index]! }, (_, number) => `${ways[index]}${number + 1}`),
      ]),
    ),
  }))
}

function makeCredentials(world: HomeWorld): LockPasswordRecord[] {
  const { password, fingerprint, card } = credentialTypes
  const rows: [type: string, name: string][] = [
    [fingerprint, '林晓右手'],
    [fingerprint, ''],
    [fingerprint, '奶奶'],
    [password, '家人'],
    [card, '门卡'],
  ]
  return rows.map(([passwordType, passwordName], index) => ({
    id: world.newId(),
    passwordId: index + 1,
    passwordName,
    passwordType,
    userType: index ? 1 : 0,
  }))
}

export const makeLock = (world: HomeWorld): Lock => ({
  batteryState: 'high',
  guardianDay: 128,
  log: [
    ...makeLog(world, '0', { count: 45, distance: 64 * hour }),
    ...makeLog(world, '1', { count: 400, distance: 7 * hour }),
  ],
  members: makeMembers(world),
  passwords: makeCredentials(world),
  codes: {},
})
