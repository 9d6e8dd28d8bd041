import { orEmpty, type OptionsFor } from '@platform/empty'
import { fillPath, type RequestResult } from '@platform/http'
import { useMainStore } from '@estate/store/main'
import { estateRequest, makeEstateResult, type EstateRequestConfig, type PageData } from './request'

type Route = `${'GET' | 'POST' | 'PUT' | 'DELETE'} ${string}`

interface CallOptions {
  /** Adds the current project to the values as `projectId`, unless they name one. */
  inProject?: boolean
  /** The values of a POST or PUT go into the query, and there is no body. */
  asQuery?: boolean
  responseType?: EstateRequestConfig['responseType']
  /** A success without a record is a failure. */
  mustExist?: boolean
}

/**
 * One request of the estate's services: `call<Answer, Values>('GET /pmd/app/work/track/:workOrderNo')`. Values go to
 * the `:name` places of the path, encoded; the rest to the query of a GET or DELETE, or the body of a POST or PUT.
 * `empty` is what a success without data stands for.
 */
export function call<Answer = unknown, Values extends object = Record<string, never>>(
  route: Route,
  ...[options]: OptionsFor<Answer, CallOptions>
) {
  const [method, path] = route.split(' ') as [EstateRequestConfig['method'], string]
  const { inProject, asQuery, responseType, mustExist, empty }: CallOptions & { empty?: unknown } =
    options ?? {}
  return async (
    ...[values]: Record<string, never> extends Values ? [values?: Values] : [values: Values]
  ): Promise<RequestResult<Answer>> => {
    const { projectId }: { projectId?: unknown } = values ?? {}
    const [url, rest] = fillPath(path, {
      ...values,
      ...(inProject && { projectId: projectId || useMainStore().projectId }),
    })
    const isQuery = asQuery || method === 'GET' || method === 'DELETE'
    const data = Array.isArray(values) ? values : rest
    const answer = await estateRequest<Answer>({
      url,
      route: path,
      method,
      responseType,
      ...(isQuery ? { query: rest } : { data }),
    })
    if (mustExist && answer.success && !answer.data) return makeEstateResult(answer.errMsg)
    return orEmpty(answer, empty)
  }
}

interface ListOptions<Row> extends CallOptions {
  /** What nothing stands for in each of the rows. */
  row?: Partial<Row>
}

/** A request for a list, which comes after every success. */
export const callList = <Row, Values extends object = Record<string, never>>(
  route: Route,
  { row, ...options }: ListOptions<Row> = {},
) => call<Row[], Values>(route, { ...options, empty: row ? [row] : [] } as never)

/** A request for one page of a list. */
export const callPage = <Row, Values extends object>(
  route: Route,
  { row, ...options }: ListOptions<Row> = {},
) => call<PageData<Row>, Values>(route, { ...options, empty: { records: row ? [row] : [] } } as never)
