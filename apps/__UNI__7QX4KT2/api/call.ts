import { fillPath, type RequestResult } from '@platform/http'
import { cloudRequest, type CloudRequest } from '../utils/request'

type Method = NonNullable<CloudRequest['method']>
type Options = Pick<CloudRequest, 'isShowErrorNo' | 'responseType'>

/**
 * One cloud call: `call<Answer, Values>('GET', '/device/:deviceId')`. Values go to the `:name` places of the
 * path, the rest to the query of a GET or the body of any other method.
 */
export function call<Answer = unknown, Values extends object = Record<string, never>>(
  method: Method,
  path: string,
  options: Options = {},
) {
  return (
    ...[values]: string extends keyof Values ? [] : [values: Values]
  ): Promise<RequestResult<Answer>> => {
    if (Array.isArray(values)) return cloudRequest<Answer>({ url: path, method, data: values, ...options })
    const [url, data] = fillPath(path, values as Record<string, unknown> | undefined)
    return cloudRequest<Answer>({ url, method, data, ...options })
  }
}

/** The answer's data alone; nothing after a failure. */
export async function dataOf<T>(result: Promise<RequestResult<T>>): Promise<T | undefined> {
  const { success, data } = await result
  return success ? data : undefined
}
