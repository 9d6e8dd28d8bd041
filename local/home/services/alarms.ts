/*
 * Makes up a device's history from its category and id at each request, and returns one page of it
 * grouped by day. Nothing is stored: times are counted back from the present, so they move along
 * with the clock.
 */
import { byDay, momentOf } from '@platform/dates'
import { deviceOf } from '../records'
import type { Device } from '../world'
import type { Services } from './service'

const hour = 3600_000
const count = 260

const sensed: Record<string, string[]> = {
  SS00: ['门窗打开', '门窗关闭'],
  SS01: ['检测到有人移动'],
  SS02: ['检测到有人', '检测到无人'],
  SS07: ['检测到有人', '检测到无人'],
}
const warned = ['告警触发', '告警解除', '电量低']

/** What a device has recorded over the last months, the latest first. */
function recordsOf({ categoryCode, deviceId }: Device) {
  const texts = sensed[categoryCode] ?? warned
  // Shifts devices against each other by 0 to 4 hours: an id that ends in 13 starts 3 hours ago.
  // The last two characters must read as a number.
  const start = Date.now() - (Number(deviceId.slice(-2)) % 5) * hour
  return Array.from({ length: count }, (_, index) => ({
    alarmInfo: texts[index % texts.length]!,
    createTime: start - index * 9 * hour,
  }))
}

/** What devices have sensed and warned of. */
export const alarmServices: Services = {
  'GET /device/v1/device/alarm/record/page'({ world, values }) {
    // Pages count from 1: page 2 with size 20 holds the records 20 to 39. A day that crosses the
    // border appears on both pages.
    const { current, size } = values
    const records = recordsOf(deviceOf(world, values.deviceId))
    const page = records.slice((current - 1) * size, current * size)
    return {
      total: records.length,
      subdata: byDay(page, ({ createTime }) => createTime).map(({ day, rows }) => ({
        date: day,
        timestamp: new Date(`${day}T00:00:00`).getTime(),
        dataList: rows.map(({ alarmInfo, createTime }) => ({
          alarmInfo,
          time: momentOf(createTime).slice(11),
        })),
      })),
    }
  },
}
