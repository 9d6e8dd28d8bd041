import { failureText, type RequestResult } from '@platform/http'
import type { PageHooks } from '@platform/navigation'
import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { redirectFrom } from '@home/router/router'

/** What the pages that add an appliance tell each other. Every page replaces the one before. */
export interface IrPairingQuery {
  /** The infrared hub. */
  deviceId: string
  /** Kind of appliance, and its name. */
  type: string
  typeName: string
  /** Route key of the page that opened this one. */
  from: string
  /** The chosen brand, or one of the code libraries that were found. */
  typeId: string
  libraryId: string
  /** What the user typed to find the model. */
  modelName: string
  /** The code library that is being learned, and its name. */
  skfid: string
  studyName: string
  /** "1": the cloud is making the remote. */
  result: string
}

/** Where a page goes back to, if not to the ways of adding: to the page that the query names. */
const backTo: Record<string, (query: IrPairingQuery) => string> = {
  'hw-match-temp': ({ from }) => (from === 'match-result' ? 'hw-device' : from),
  'hw-study-temp': ({ from }) => from,
}

/** One page of the pairing. */
export function useIrPairing(hooks: PageHooks = {}) {
  const page = usePage(hooks)
  const query = page.query as unknown as IrPairingQuery
  const { deviceId, type, typeName } = query
  const key = page.route.split('/').pop()!

  /** Moves on with the appliance. */
  const go = (target: string, more: Partial<IrPairingQuery> = {}) =>
    redirectFrom(page, target, { deviceId, type, typeName, from: key, ...more })

  /** Says why something didn't work, unless the user has left meanwhile. */
  function tell(answer: RequestResult, otherwise = '操作失败') {
    if (!page.isGone) toast(failureText(answer, otherwise))
  }

  return { page, query, go, leave: () => go(backTo[key]?.(query) || 'hw-device'), tell }
}

export type IrPairing = ReturnType<typeof useIrPairing>
