import { ref } from 'vue'
import { finishIrStudy, studyIrKey } from '@home/api/infrared'
import type { IrPairing } from '../use-ir-pairing'

const patience = 20

/**
 * Teaches the hub one key after the other. While it waits for a key, `left` counts the seconds; `timedOut` runs one
 * second after it has reached `last`, and a late answer still counts until another key is learned.
 */
export function useStudy({ page, query, go, tell }: IrPairing, last: number, timedOut: () => void) {
  const { deviceId, type: deviceType, skfid, studyName } = query
  const isWaiting = ref(false)
  const left = ref(patience)
  const question = page.latest()
  let stopCounting = () => {}

  /** The hub's answer; nothing if it came too late. */
  async function learn(keyId: string, keyName: string) {
    const isLatest = question()
    stopCounting()
    isWaiting.value = true
    left.value = patience
    stopCounting = page.every(1000, () => {
      if (left.value > last) return void left.value--
      stopCounting()
      timedOut()
    })
    const answer = await studyIrKey({ deviceType, deviceId, kfid: skfid, keyId, keyName })
    if (!isLatest()) return undefined
    stopCounting()
    isWaiting.value = false
    return answer
  }

  async function finish() {
    const answer = await page.loading(finishIrStudy({ skfid, deviceId, name: studyName }))
    if (answer.success) go('complate-match', { result: '1' })
    else tell(answer)
  }

  return { isWaiting, left, learn, finish }
}
