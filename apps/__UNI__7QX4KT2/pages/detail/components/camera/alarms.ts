import { dayOf } from '@platform/dates'

export const alarmTypes = ['画面变化', '人体检测']

const dayLength = 24 * 3600_000

/** The seven days that end with this moment's, the oldest first. */
export const lastDays = (now: number) =>
  [6, 5, 4, 3, 2, 1, 0].map(back => {
    const day = dayOf(now - back * dayLength)
    return { day, weekday: '日一二三四五六'[new Date(`${day}T00:00:00`).getDay()]! }
  })

/** The query of one whole day; no type and all of them are the same. */
export const alarmQuery = (deviceId: string, day: string, types: number[]) => ({
  deviceId,
  startTime: `${day} 00:00:00`,
  endTime: `${day} 23:59:59`,
  alarmType: types.length === 1 ? String(types[0]) : null,
})
