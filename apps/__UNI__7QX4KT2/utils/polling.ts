import { logError } from '@platform/log'

export interface PollingConfig {
  /** Milliseconds from the end of one run to the next. */
  interval?: number
  /** The first run comes at once. */
  immediate?: boolean
  callback(run: { timestamp: number; stop(): void }): void
}

/** Runs a callback again and again until it is stopped or fails. */
export class UniPolling {
  private isActive = false
  private timer?: ReturnType<typeof setTimeout>

  constructor(private config: PollingConfig) {
    if (typeof config?.callback !== 'function') {
      throw new Error('UniPolling: 必须提供 callback 回调函数')
    }
  }

  start() {
    if (this.isActive) return
    this.isActive = true
    if (this.config.immediate) this.run()
    else this.schedule()
  }

  stop() {
    this.isActive = false
    clearTimeout(this.timer)
  }

  destroy() {
    this.stop()
  }

  private schedule() {
    clearTimeout(this.timer)
    this.timer = setTimeout(() => this.run(), this.config.interval ?? 2000)
  }

  private run() {
    try {
      this.config.callback({ timestamp: Date.now(), stop: () => this.stop() })
    } catch (error) {
      logError('轮询回调执行错误:', error)
      this.stop()
    }
    if (this.isActive) this.schedule()
  }
}
