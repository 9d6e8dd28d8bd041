import { usePage } from '@platform/page'
import { ref } from 'vue'

/** Counts seconds down to 0, by the clock, so that it is right after the application was hidden. */
export function useCountdown(seconds: number) {
  const page = usePage()
  const left = ref(0)
  let end = 0
  let stop = () => {}

  function tick() {
    left.value = Math.max(0, Math.round((end - Date.now()) / 1000))
    if (!left.value) stop()
  }

  function start() {
    stop()
    end = Date.now() + seconds * 1000
    left.value = seconds
    stop = page.every(1000, tick)
  }

  start()
  return { left, start }
}
