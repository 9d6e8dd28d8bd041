import { twoDigits } from '@platform/dates'
import { reactive } from 'vue'
import type { CallModule, CallModuleResult } from '@platform/host'

export type CallPhase = 'waiting' | 'ringing' | 'monitoring' | 'talking' | 'ended'

/** Seconds after which each phase is over. */
const limits = { ringing: 60, monitoring: 60, talking: 90 }

interface Station {
  projectId: string
  sn: string
  deviceName: string
  userName: string
}

interface Options {
  /** The talk ends at its limit. Otherwise only its clock stops there. */
  hasLastWord?: boolean
  isLoud?: boolean
  /** The call has been hung up, by whichever side. */
  ended(): void
}

/** Who has the module, which serves one call at a time. */
let present: { lose(): void } | undefined

/**
 * One call with a door station, from its beginning to its one end: waiting → ringing or monitoring → talking → ended.
 * Once it has ended, it asks nothing more of the module.
 */
export function createDoorCall(
  module: CallModule | undefined,
  { hasLastWord, isLoud = false, ended }: Options,
) {
  const state = reactive({
    phase: 'waiting' as CallPhase,
    /** Since the phase began. */
    seconds: 0,
    /** Stays true when the talk has ended. */
    isTalk: false,
    /** The sound comes from the loudspeaker. */
    isLoud,
  })
  let clock: ReturnType<typeof setInterval> | undefined
  let tone: ReturnType<typeof setTimeout> | undefined

  function enter(phase: Exclude<CallPhase, 'waiting'>) {
    clearInterval(clock)
    clearTimeout(tone)
    if (phase === 'ended' && present === call) present = undefined
    state.phase = phase
    if (phase === 'ended') return
    state.seconds = 0
    state.isTalk = phase === 'talking'
    const limit = limits[phase]
    // A phone that sleeps stops the timer, not the time.
    const start = Date.now()
    clock = setInterval(() => {
      state.seconds = Math.min(limit, Math.round((Date.now() - start) / 1000))
      if (state.seconds < limit) return
      clearInterval(clock)
      if (phase !== 'talking' || hasLastWord) hangUp()
    }, 1000)
  }

  const call = { lose: () => enter('ended') }

  /** Ends the call without telling the page. */
  function drop() {
    if (state.phase === 'ended') return false
    const isOthers = present && present !== call
    enter('ended')
    if (!isOthers) module?.onHangUp()
    return true
  }

  function hangUp() {
    if (drop()) ended()
  }

  return {
    state,
    drop,
    hangUp,

    /** A visitor comes first: whoever is monitoring loses the module. */
    ring(callMessage?: unknown) {
      present?.lose()
      present = call
      if (callMessage) module?.setCurrentSession(callMessage)
      enter('ringing')
      tone = setTimeout(() => module?.playBackgroundSoundEffect(), 500)
    },

    answer() {
      if (state.phase !== 'ringing') return
      enter('talking')
      module?.acceptTalk()
    },

    /** Shows what the station sees. `failed` gets the reason why it can't. */
    monitor(station: Station, failed: (reason: string) => void) {
      if (state.phase !== 'waiting') return
      if (present) return enter('ended')
      present = call
      const begin = ({ code, msg }: CallModuleResult) => {
        if (state.phase !== 'waiting') return
        enter(code ? 'ended' : 'monitoring')
        if (code) failed(msg)
      }
      if (module) module.monitorDevice(station, begin)
      else begin({ code: 1, msg: '' })
    },

    /** From monitoring to talking. Without a connection it is monitoring again. */
    talk(deviceId: string, failed: (reason: string) => void) {
      if (state.phase !== 'monitoring') return
      enter('talking')
      module?.monitorToTalk(deviceId, ({ code, msg }: CallModuleResult) => {
        if (!code || state.phase !== 'talking') return
        enter('monitoring')
        failed(msg)
      })
    },

    switchSound() {
      if (state.phase !== 'talking') return
      state.isLoud = !state.isLoud
      if (state.isLoud) module?.handFreeOpen()
      else module?.handFreeClose()
    },
  }
}

/** "01:05" */
export const clockText = (seconds: number) => [seconds / 60, seconds % 60].map(twoDigits).join(':')
