import type { UserInfo } from '@home/store/types'
import type { HomeWorld } from '../world'

export interface Call {
  world: HomeWorld
  user: UserInfo & { id: string }
  /** What the application gave where it belongs: the `:name` parts of the path, and the query or the body. */
  values: any
  /** The body alone, for those that are lists. */
  body: any
}

/**
 * The cloud's answers: "GET /path/:id" → the function that gives the answer's `data`. The query counts for a GET alone;
 * any other request names what it takes from there: "POST /path?id&type".
 */
export type Services = Record<string, (call: Call) => unknown>

/** Refuses a call with a message for the user. */
export class Refusal extends Error {}

export const found = <T>(value: T | undefined, what = '数据'): T => {
  if (value === undefined) throw new Refusal(`${what}不存在`)
  return value
}
