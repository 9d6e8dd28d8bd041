import type { ActionAnswer, ActionTaker } from './host'
import { log, logError } from './log'

/** An answer that takes longer has been lost. */
const answerLimit = 15000

/**
 * One request to a native part and its answer; silence, an absent part and one that throws are failures. The log gets
 * nothing of the request but its method, for the rest may be secret.
 */
export function askNative<T = any>(
  part: ActionTaker | null | undefined,
  method: string,
  fields: object = {},
  failure = '操作失败',
): Promise<ActionAnswer<T>> {
  return new Promise(resolve => {
    const timer = setTimeout(resolve, answerLimit, { success: false, msg: failure })
    const give = (answer: ActionAnswer<T>) => {
      clearTimeout(timer)
      if (!answer.success) log(method, { success: false, code: answer.code, msg: answer.msg })
      resolve(answer)
    }
    try {
      if (part) part.action({ method, ...fields }, give)
      else give({ success: false, msg: failure })
    } catch (error) {
      logError(error)
      give({ success: false, msg: failure })
    }
  })
}
