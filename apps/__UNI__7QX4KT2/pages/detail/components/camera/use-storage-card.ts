import { ref } from 'vue'
import { askNative } from '@platform/ask-native'
import { host, type ActionTaker } from '@platform/host'
import { daysOf, recordingRow, wholeDay, wholeMonth, type CardRecording } from './recordings'

type Row = ReturnType<typeof recordingRow>

/** The storage card in a camera. What it has once told is kept for as long as the page lives. */
export function useStorageCard(serial: () => string) {
  const card = host.plugin<ActionTaker>('zanvo-smart-videoset')
  /** -1: it has told none. */
  const status = ref(-1)
  const days = new Map<string, Row[]>()
  const months = new Map<string, string[]>()

  async function readStatus() {
    const answer = await askNative<{ status: number }[]>(card, 'scardstate', { deviceserial: serial() })
    status.value = answer.success ? (answer.data?.[0]?.status ?? -1) : -1
  }

  const readList = (time: { beginTime: string; endTime: string }) =>
    askNative<CardRecording[]>(card, 'scardlist', {
      deviceSerial: serial(),
      cameraNo: 1,
      ...time,
      videoRecordType: 0,
    })

  return {
    status,
    /** The recordings of a day, the latest first. */
    async readDay(day: string) {
      if (!days.has(day)) {
        await readStatus()
        if (status.value !== 0) return { success: true, data: [] }
        const { success, data } = await readList(wholeDay(day))
        if (!success) return { success }
        days.set(day, (data ?? []).map(recordingRow).reverse())
      }
      // A card that is not in order now has no list, whatever it had before.
      return { success: true, data: status.value === 0 ? days.get(day)! : [] }
    },
    /** The days of a month ("YYYY-MM") with recordings; nothing when the card doesn't tell. */
    async readMonth(month: string) {
      if (!months.has(month)) {
        const { success, data } = await readList(wholeMonth(month))
        if (success) months.set(month, daysOf(data ?? []))
      }
      return months.get(month)
    },
  }
}
