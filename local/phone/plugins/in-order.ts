import type { ActionAnswer, ActionTaker } from '@platform/host'

type Request = Parameters<ActionTaker['action']>[0]
export type Perform = (request: any) => ActionAnswer['data'] | Promise<ActionAnswer['data']>

/** A refusal with the native part's own reason. */
export class Refused extends Error {}

const pause = (milliseconds: number) => new Promise(resolve => setTimeout(resolve, milliseconds))

/** Carries out requests as native parts do: late, and one after the other. */
export class InOrder implements ActionTaker {
  /** Methods that fail, and those that never answer. */
  refuses = new Set<string>()
  ignores = new Set<string>()
  private latest: Promise<unknown> = Promise.resolve()

  constructor(
    private methods: Record<string, Perform>,
    private done: (request: Request) => void = () => {},
  ) {}

  action(request: Request, answer: (answer: ActionAnswer) => void = () => {}) {
    if (this.ignores.has(request.method)) return
    this.latest = this.latest.then(async () => {
      await pause(60)
      const result = await this.perform(request)
      this.done(request)
      answer(result)
    })
  }

  private async perform(request: Request): Promise<ActionAnswer> {
    const perform = this.methods[request.method]
    if (!perform || this.refuses.has(request.method))
      return { success: false, code: 500, msg: '设备拒绝了操作' }
    try {
      return { success: true, code: 200, msg: '', data: await perform(request) }
    } catch (error) {
      if (!(error instanceof Refused)) throw error
      return { success: false, code: 500, msg: error.message }
    }
  }
}
