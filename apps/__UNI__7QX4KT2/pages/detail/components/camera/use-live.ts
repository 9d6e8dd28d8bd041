import { computed, ref } from 'vue'
import type { ActionTaker } from '@platform/host'
import { usePage } from '@platform/page'
import { askNative } from '@platform/ask-native'

/** What the camera view reports of its live picture. */
const liveEvents = { playing: 1, stopped: 2, failed: 3 }

type LiveState = 'idle' | 'starting' | 'playing' | 'stopped' | 'failed'

const startDelay = 1000
/** A picture that hasn't come by then won't come. */
const startLimit = 30000

/** The live picture. `ended` runs whenever it ends, whoever has ended it: nothing may go on without it. */
export function useLive(view: () => ActionTaker | null, ended: () => void) {
  const page = usePage()
  const state = ref<LiveState>('idle')
  const isOn = computed(() => state.value === 'starting' || state.value === 'playing')
  const rate = ref('0')
  /** The page shows, and nothing else plays in the picture's place. */
  let isWanted = false
  let cancelStart = () => {}
  let cancelRate = () => {}

  const send = (param: '0' | '1') => void view()?.action({ method: 'play', param })

  /** After a moment, in which a fresh view gets ready. */
  function start(delay = startDelay) {
    isWanted = true
    if (isOn.value) return
    state.value = 'starting'
    cancelStart = page.after(delay, () => {
      send('1')
      cancelStart = page.after(startLimit, () => end('failed'))
    })
  }

  function end(next: LiveState) {
    cancelStart()
    cancelRate()
    rate.value = '0'
    state.value = next
    ended()
  }

  function stop(next: LiveState = 'stopped') {
    end(next)
    send('0')
  }

  function hear(code: number) {
    if (code === liveEvents.playing) {
      if (!isWanted) return send('0')
      cancelStart()
      state.value = 'playing'
      measureRate()
    } else if (code === liveEvents.failed) {
      if (state.value === 'playing') send('0')
      if (isWanted) end('failed')
    }
    // While it starts, this only confirms that an earlier one has stopped.
    else if (code === liveEvents.stopped && state.value === 'playing') end('stopped')
  }

  let lastCount = 0

  function measureRate() {
    cancelRate()
    cancelRate = page.every(1000, async () => {
      const { success, data } = await askNative<number>(view(), 'streamflow')
      if (state.value !== 'playing') return
      rate.value = success ? (Math.max(0, Number(data) - lastCount) / 1024).toFixed(2) : '0'
      if (success) lastCount = Number(data)
    })
  }

  return {
    state,
    isOn,
    isPlaying: computed(() => state.value === 'playing'),
    rate,
    start,
    toggle: () => (isOn.value ? stop() : start(0)),
    /** For as long as the page is hidden or a recording plays. */
    rest() {
      isWanted = false
      if (isOn.value) stop('idle')
    },
    hear,
  }
}
