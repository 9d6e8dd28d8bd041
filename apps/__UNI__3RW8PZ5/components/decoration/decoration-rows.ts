/*
 * Turns a renovation application into the labelled rows, stamp and history that its pages show.
 * The row lists are put together from the same few rows, so a change to a shared one shows on
 * cards, details, proofs and the acceptance form alike. The history is fetched separately and
 * joined to the loaded record.
 */
import { dayOf } from '@platform/dates'
import type { RequestResult } from '@platform/http'
import {
  getDecorationHistory,
  type DecorationApplication,
  type DecorationHistoryRow,
} from '@estate/common/api/decoration/decoration'
import type { Row } from '../record/rows'

type DecorationRow = Row<DecorationApplication>

const number: DecorationRow = ['申请单编号', ({ decorationNo }) => decorationNo]

/**
 * Without a start time the first row has no value. The two type rows compare as text, so 1 and "1"
 * agree, and any other or absent code falls to the second wording.
 */
const common: DecorationRow[] = [
  ['申请时间', ({ startTime, endTime }) => startTime && `${dayOf(startTime)} 至 ${dayOf(endTime)}`],
  ['装修类型', ({ decorationType }) => (String(decorationType) === '1' ? '装修公司承接' : '自装')],
  ['办理类型', ({ conductType }) => (String(conductType) === '1' ? '业主办理' : '代理办理')],
]

const house: DecorationRow = ['申请房屋', ({ blockHouseName }) => blockHouseName]
const content: DecorationRow = ['施工内容', application => application.content]

export const cardRows = [number, ...common]
export const detailRows = [number, house, ...common, content]
export const proofRows: DecorationRow[] = [
  ['证明编号', ({ decorationNo }) => decorationNo],
  house,
  ...common,
  content,
]
/** What the form of the acceptance shows of the chosen renovation. */
export const worksRows = [...common, content]

/**
 * A status without an entry, such as 1, gives undefined and thus no stamp.
 */
const stamps: Record<number, string | undefined> = {
  0: 'common/icon_wait_check.png',
  2: 'common/icon_accept_check_failure.png',
  3: 'common/icon_finish_back.png',
  4: 'common/icon_unpay_money.png',
  5: 'common/icon_finish_money.png',
}

export const decorationStamp = ({ pageCardStatus }: DecorationApplication) => stamps[pageCardStatus]

/**
 * The history goes with the record; without it the rest can still be read. Where the renovation is known before, both
 * are asked for at once.
 */
export async function withHistory<Application extends DecorationApplication>(
  loading: Promise<RequestResult<Application>>,
  known?: string,
): Promise<RequestResult<Application & { history?: DecorationHistoryRow[] }>> {
  // Started before the record is awaited, so that both requests run side by side.
  const early = known ? getDecorationHistory({ decorationAuditId: known }) : undefined
  const answer = await loading
  // A failed or empty answer goes back unchanged, without a history.
  if (!answer.success || !answer.data) return answer
  const { decorationAuditId } = answer.data
  const history = await (early ?? getDecorationHistory({ decorationAuditId }))
  // A failed history becomes an empty list, while the record's own success stands.
  return { ...answer, data: { ...answer.data, history: history.success ? history.data : [] } }
}
