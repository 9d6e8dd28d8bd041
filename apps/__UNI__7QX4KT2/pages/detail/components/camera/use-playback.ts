/*
 * Plays one recording from the camera's storage card through the native view and keeps its state
 * and position. Commands go out through `ask`, reports of the view come in through `hear`, and
 * both change the state through `enter`, which also runs the clock. An answer counts only while
 * its turn is the latest, so a slow one can't undo a newer command. `play` must come before `seek`
 * or `restart`, as these use the chosen recording.
 */
import { computed, ref, shallowRef } from 'vue'
import { askNative } from '@platform/ask-native'
import type { ActionTaker } from '@platform/host'
import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { cardMoment, lengthOf, type Recording } from './recordings'

type PlaybackState = 'off' | 'connecting' | 'playing' | 'paused' | 'ended' | 'failed'

/** What the camera view reports of a recording that it plays. */
const playbackEvents: Record<number, PlaybackState> = {
  6: 'playing',
  7: 'paused',
  8: 'ended',
  9: 'failed',
}

const commands = { pause: '0', start: '1', resume: '2', stop: '3' }

/** A recording in the place of the live picture. */
export function usePlayback(view: () => ActionTaker | null) {
  const page = usePage({ show: () => void (isSeen = true), hide: rest, unload: rest })
  let isSeen = true
  const state = ref<PlaybackState>('off')
  const recording = shallowRef<Recording>()
  /** Seconds. */
  const position = ref(0)
  /** 0 when there is nothing to go through any more. */
  const length = computed(() => (recording.value && isRunning() ? lengthOf(recording.value) : 0))
  const turn = page.latest()
  let stopProgress = () => {}

  async function ask(command: keyof typeof commands) {
    const record = JSON.stringify(recording.value)
    const { success, msg } = await askNative(view(), 'playback', { param: commands[command], record })
    if (!success && !page.isGone) toast(msg, { duration: 3000 })
    return success
  }

  // Stops the old clock first, so that two never count at once. With a length of 3 the position
  // goes 0, 1, 2, 3, and the fourth tick ends it.
  function enter(next: PlaybackState) {
    stopProgress()
    state.value = next
    if (next === 'ended' || next === 'failed' || next === 'connecting') position.value = 0
    if (next !== 'playing') return
    stopProgress = page.every(1000, () => {
      if (position.value >= length.value) enter('ended')
      else position.value++
    })
  }

  // Success changes nothing here: `playing` comes through `hear`. If that report came first, a
  // failed answer is ignored.
  async function start() {
    const isLatest = turn()
    enter('connecting')
    const success = await ask('start')
    if (!success && isLatest() && state.value === 'connecting') enter('failed')
  }

  /** Pauses or resumes; a refusal leaves everything as it is. */
  async function change(command: 'pause' | 'resume', next: PlaybackState) {
    const isLatest = turn()
    const success = await ask(command)
    // The end of the recording may have come first.
    if (success && isLatest() && isRunning()) enter(next)
  }

  // `length` uses this above its declaration, which works because a computed runs only when it is
  // read.
  const isRunning = () => ['connecting', 'playing', 'paused'].includes(state.value)

  const pause = () => change('pause', 'paused')

  function rest() {
    isSeen = false
    if (state.value === 'connecting' || state.value === 'playing') void pause()
  }

  return {
    state,
    isOn: computed(() => state.value !== 'off'),
    position,
    length,
    play(chosen: Recording) {
      recording.value = chosen
      void start()
    },
    restart: start,
    toggle() {
      if (state.value === 'playing') return pause()
      return state.value === 'paused' ? change('resume', 'playing') : start()
    },
    canSeek: computed(() => state.value === 'playing' || state.value === 'paused'),
    seek(seconds: number) {
      position.value = seconds
      // The start is in milliseconds: 90 seconds in adds 90000.
      const time = cardMoment(recording.value!.startTime + seconds * 1000)
      void askNative(view(), 'seekplayback', { param: time })
    },
    stop() {
      // Answers still under way become outdated, and once the state is `off`, `hear` drops late
      // reports too.
      turn.forget()
      void askNative(view(), 'playback', { param: commands.stop })
      enter('off')
      recording.value = undefined
    },
    hear(code: number) {
      const next = playbackEvents[code]
      if (!next || state.value === 'off') return
      enter(next)
      // Playing may begin only after the page was hidden; it is entered first, then paused.
      if (next === 'playing' && !isSeen) void pause()
    },
  }
}

export type Playback = ReturnType<typeof usePlayback>
