import { computed, ref } from 'vue'
import type { Page } from '@platform/page'

/** Seconds between two text messages with a code. */
const pause = 120

/**
 * The button that asks for a code. The time of the last message tells how long to wait, so that nothing is lost while
 * the user reads the message in another application.
 */
export function codeButton(elapsed: number): { label: string; isWaiting: boolean } {
  const left = pause - Math.floor(elapsed / 1000)
  if (left > 0) return { label: `重新获取（${Math.min(left, pause)}）`, isWaiting: true }
  return { label: left === 0 ? '重新获取' : '获取验证码', isWaiting: false }
}

export function useCodeWait(page: Page) {
  const sentAt = ref(-Infinity)
  const now = ref(Date.now())
  const look = () => void (now.value = Date.now())
  page.every(1000, look)
  return {
    button: computed(() => codeButton(now.value - sentAt.value)),
    start() {
      look()
      sentAt.value = now.value
    },
    reset: () => void (sentAt.value = -Infinity),
    /** For a page that shows again. */
    look,
  }
}
