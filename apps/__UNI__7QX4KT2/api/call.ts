import { orEmpty, type Empty, type OptionsFor } from '@platform/empty'
import { fillPath, type RequestResult } from '@platform/http'
import { cloudRequest, type CloudRequest } from './request'

type Method = NonNullable<CloudRequest['method']>
type Route = `${Method} ${string}`
type Options = Pick<CloudRequest, 'isShowErrorNo' | 'responseType' | 'keepsIds'>

/** For who tells the user of a failure in another way, or not at all. */
export const ownToast = { isShowErrorNo: true }

/**
 * One cloud call: `call<Answer, Values>('GET /device/:deviceId')`. Values go to the `:name` places of the path, the
 * rest to the query of a GET or the body of any other method. `empty` is what a success without data stands for.
 */
export function call<Answer = unknown, Values extends object = Record<string, never>>(
  route: Route,
  ...[options]: OptionsFor<Answer, Options>
) {
  const [method, path] = route.split(' ') as [Method, string]
  const { empty, ...others }: Options & { empty?: unknown } = options ?? {}
  return async (
    ...[values]: string extends keyof Values ? [] : [values: Values]
  ): Promise<RequestResult<Answer>> => {
    const [url, rest] = Array.isArray(values)
      ? [path, values]
      : fillPath(path, values as Record<string, unknown> | undefined)
    // Some gateways refuse a DELETE with a body, be it an empty one. An empty list says something, though.
    const data = Array.isArray(rest) || Object.keys(rest).length ? rest : undefined
    const answer = await cloudRequest<Answer>({ url, method, data, ...others })
    // The data of a failure is no answer, but for example the number 504.
    return answer.success ? orEmpty(answer, empty) : { ...answer, data: undefined }
  }
}

/** A request for a list, which comes after every success. `row` is what nothing stands for in each of its rows. */
export const callList = <Row, Values extends object = Record<string, never>>(
  route: Route,
  { row, ...options }: Options & { row?: Empty<Row> } = {},
) => call<Row[], Values>(route, { ...options, empty: row ? [row] : [] } as never)

/** The answer's data alone; nothing after a failure. */
export async function dataOf<T>(result: Promise<RequestResult<T>>): Promise<T | undefined> {
  const { success, data } = await result
  return success ? data : undefined
}
