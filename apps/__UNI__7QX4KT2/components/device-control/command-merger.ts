import type { DataPoint, DpControls } from '@home/store/types'

/** Why a command leaves now: its key fell silent, another key took over, or the user leaves. */
export type SendCause = 'quiet' | 'otherKey' | 'leaving'

interface MergerSettings<Command> {
  /** A command waits this long for a newer one of its key. */
  mergeTime: number
  /** After the last command and this much silence the real state is read back. */
  quietTime: number
  /** Resolves to whether the command was taken; it tells the user of a failure itself. */
  send(key: number | string, command: Command, cause: SendCause): Promise<boolean>
  reload(): void
}

/**
 * Makes one command of rapid changes. Changes under one key replace each other until they pause; a change under
 * another key first sends the one that waits.
 */
export function commandMerger<Command>({ mergeTime, quietTime, send, reload }: MergerSettings<Command>) {
  let waiting: { key: number | string; command: Command } | undefined
  let mergeTimer: ReturnType<typeof setTimeout> | undefined
  let reloadTimer: ReturnType<typeof setTimeout> | undefined
  let underWay = 0
  let isClosed = false

  async function sendWaiting(cause: SendCause) {
    clearTimeout(mergeTimer)
    if (!waiting) return
    const { key, command } = waiting
    waiting = undefined
    underWay++
    const isTaken = await send(key, command, cause)
    underWay--
    // Reading back before the last answer would undo on the screen what another command has asked for.
    if (waiting || underWay || isClosed) return
    if (isTaken) reloadTimer = setTimeout(reload, quietTime)
    else reload()
  }

  return {
    add(key: number | string, command: Command) {
      clearTimeout(reloadTimer)
      if (waiting && waiting.key !== key) void sendWaiting('otherKey')
      waiting = { key, command }
      clearTimeout(mergeTimer)
      mergeTimer = setTimeout(() => void sendWaiting('quiet'), mergeTime)
    },
    get isWaiting() {
      return waiting !== undefined
    },
    /** Sends what still waits: a phone in a pocket stops the timers, and the command would go out hours later. */
    flush: () => void sendWaiting('leaving'),
    /** Sends what still waits and reads nothing back any more. */
    close() {
      isClosed = true
      clearTimeout(reloadTimer)
      void sendWaiting('leaving')
    },
  }
}

/**
 * The key under which rapid changes become one command: the dpid of a single change, or every dpid followed by
 * an underscore for an action over several.
 */
export function typeKey(points: DataPoint[], values: DpControls): number | string {
  const dpids = points.filter(point => point.dpid in values).map(point => point.dpid)
  return dpids.length === 1 ? dpids[0]! : dpids.map(dpid => `${dpid}_`).join('')
}
