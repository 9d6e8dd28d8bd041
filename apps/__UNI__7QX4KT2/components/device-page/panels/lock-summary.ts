/*
 * Turns the cloud's record of a lock into the figures, alarm line and rows of its panel. There is
 * one builder for each kind of record, and both return the same shape, so a panel can draw either.
 * They share the alarm line and the row helpers, and differ in where the battery text comes from.
 */
import { clockOf } from '@platform/dates'
import type { DoorLockAlarmInfo, DoorLockBaseInfo } from '@home/api/lock'
import type { DataPoint } from '@home/store/types'
import { entries, type PanelRow } from '../parts/panel-row'

/** What a lock's panel shows of the cloud's record. */
export interface LockSummary {
  days: number
  alarm: string
  /** Unread alarms. */
  alarmCount: number
  rows: PanelRow[]
}

const batteryTexts = { high: '高', medium: '中', low: '低', poweroff: '电量即将耗尽' }

/** "18:05:09 门未关好", with as many characters of the time as wanted. */
export function alarmLine(text?: string, time: string | number = '', timeLength = 5): string {
  if (!text) return '暂无告警消息记录'
  // A length of 5 turns "18:05:09" into "18:05"; trimming removes the leading space if the time is
  // empty.
  return `${clockOf(time).slice(0, timeLength)} ${text}`.trim()
}

const row = (title: string, icon: string, more: Partial<PanelRow>) => ({
  title,
  icon: `panels/${icon}.png`,
  ...more,
})
const battery = (value: string) => row('电池状态', 'battery', { value })
/**
 * Both summaries hand out this same object, so a change to it in place would show in each.
 */
const password = row('临时密码', 'password', { page: 'doorlock-password' })

export function doorSummary(info: Partial<DoorLockBaseInfo> = {}): LockSummary {
  // The defaults replace undefined only, not null. A state outside the table ends up as an empty
  // text.
  const { batteryState = 'medium', guardianDay = 0, memberAmount = 0, messageAmount = 0 } = info
  return {
    days: guardianDay,
    alarm: alarmLine(info.message, info.messageTime),
    alarmCount: messageAmount,
    rows: [
      battery(batteryTexts[batteryState] ?? ''),
      row('成员管理', 'members', { value: `${memberAmount}个成员`, page: 'doorlock-member' }),
      password,
      entries.linkage,
    ],
  }
}

export function pushPullSummary(info: Partial<DoorLockAlarmInfo> = {}, charge?: DataPoint): LockSummary {
  // Compared as strings, so 1 and '1' match.
  const level = charge?.enumList?.find(({ value }) => String(value) === String(charge.value))
  return {
    days: info.guardianDay ?? 0,
    alarm: alarmLine(info.recordInfo, info.createTime, 8),
    alarmCount: info.messageAmount ?? 0,
    rows: [
      battery(level?.text ?? '低'),
      row('凭证管理', 'credential', { page: 'credential-management' }),
      password,
      entries.linkage,
    ],
  }
}
