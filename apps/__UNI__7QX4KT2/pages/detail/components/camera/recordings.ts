import { byDay, dayOf, momentOf, twoDigits } from '@platform/dates'

/** One recording on a camera's storage card, as the card tells it; times are numbers or texts of digits. */
export interface CardRecording {
  startTime: number | string
  stopTime: number | string
  [field: string]: unknown
}

export type Recording = CardRecording & { startTime: number; stopTime: number }

/** "HH:mm:ss" */
export const clock = (seconds: number) =>
  [(seconds / 3600) % 24, (seconds / 60) % 60, seconds % 60].map(twoDigits).join(':')

/** "mm:ss", with as many minutes as there are. */
export const minutes = (seconds: number) => `${twoDigits(seconds / 60)}:${twoDigits(seconds % 60)}`

export const lengthOf = ({ startTime, stopTime }: Recording) =>
  Math.floor(Math.abs(stopTime - startTime) / 1000)

/** What the list shows of a recording. */
export function recordingRow(card: CardRecording) {
  const recording: Recording = {
    ...card,
    startTime: Number(card.startTime),
    stopTime: Number(card.stopTime),
  }
  const seconds = lengthOf(recording)
  return {
    recording,
    time: momentOf(recording.startTime).slice(11, 16),
    duration: `${Math.floor(seconds / 60)}’${twoDigits(seconds % 60)}`,
  }
}

/** The moment as the camera wants it: "YYYYMMDDHHmmss" */
export const cardMoment = (time: number) => momentOf(time).replace(/\D/g, '')

export const wholeDay = (day: string) => {
  const digits = day.replaceAll('-', '')
  return { beginTime: `${digits}000000`, endTime: `${digits}235959` }
}

/** From a month's first day to its last; `month` is "YYYY-MM". */
export function wholeMonth(month: string) {
  const [year, number] = month.split('-').map(Number) as [number, number]
  const last = new Date(year, number, 0).getDate()
  return { beginTime: wholeDay(`${month}-01`).beginTime, endTime: wholeDay(`${month}-${last}`).endTime }
}

export const daysOf = (recordings: CardRecording[]) =>
  byDay(recordings, ({ startTime }) => Number(startTime)).map(({ day }) => day)

export const today = () => dayOf(Date.now())

const cardTexts = ['暂无录像', '存储戒指错误', 'SD卡未格式化', 'SD卡正在格式化']

/** What stands in place of the list, by the card's state. */
export const cardText = (status: number) => cardTexts[status] ?? '请插入SD卡'
