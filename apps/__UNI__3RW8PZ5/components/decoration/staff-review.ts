import type { RequestResult } from '@platform/http'
import type { PageQuery } from '@platform/pager'
import type { DecorationApplication } from '@estate/common/api/decoration/decoration'
import { navigateToPage } from '@estate/router/router'
import type { PageData } from '@estate/common/api/request'
import { confirmedStep } from '../record/confirmed-step'
import { recordOf } from '../record/record-of'
import type { Refusal, RecordDetail, RecordList, Step } from '../record/record-pages'
import { cardRows, detailRows, withHistory } from './decoration-rows'

interface Settings<Item, Keys> {
  /** Router keys of the list, the detail and the refusal. */
  pages: [list: string, detail: string, refusal: string]
  /** Field of the id, also in the query of the detail. */
  id: keyof Item & string
  /** Their codes count from "0". */
  tabs: string[]
  stamp(item: Item): string | undefined
  getPage(query: PageQuery & { status: string }): Promise<RequestResult<PageData<Item>>>
  getOne(id: string): Promise<RequestResult<Item>>
  /** What a decision names of the record. */
  keysOf(item: Keys): Keys
  approve(keys: Keys): Promise<RequestResult>
  reject(keys: Keys & { auditReason: string }): Promise<RequestResult>
  approveQuestion: string
  /** Where a refusal leads back to. */
  returnText: string
  isClosed?(item: Item): boolean
  /** What follows in later states. */
  laterSteps?: Record<number, Step<Item>[]>
}

/** How staff review renovations, their delays and their acceptance: three times the same three pages. */
export function staffReview<Keys extends object, Item extends DecorationApplication & Keys>(
  settings: Settings<Item, Keys>,
) {
  const { pages, id, stamp, keysOf, isClosed } = settings
  const [listPage, detailPage, refusalPage] = pages

  const refuse: Step<Item> = {
    name: '拒绝',
    run: item => navigateToPage(refusalPage, { data: JSON.stringify(keysOf(item)) }),
  }
  const approve = confirmedStep<Item>('同意', settings.approveQuestion, item =>
    settings.approve(keysOf(item)),
  )
  const steps: Record<number, Step<Item>[] | undefined> = { 0: [refuse, approve], ...settings.laterSteps }

  const list: RecordList<Item> = {
    tabs: settings.tabs.map((name, index) => ({ name, status: String(index) })),
    load: ({ status, current, size }) => settings.getPage({ status, current, size }),
    title: ({ blockHouseName }) => blockHouseName,
    stamp,
    rows: cardRows,
    open: item => navigateToPage(detailPage, { [id]: item[id] }),
  }

  const detail: RecordDetail<Item> = {
    load: query => withHistory(settings.getOne(query[id] ?? ''), query.decorationAuditId),
    stamp,
    rows: detailRows,
    steps: item => (!isClosed?.(item) && steps[item.pageCardStatus]) || [],
  }

  const refusal: Refusal = {
    maxLength: 200,
    question: { title: '确定完成？', content: settings.returnText },
    send: ({ data }, auditReason) =>
      settings.reject({ ...keysOf(recordOf<Keys>(data) ?? ({} as Keys)), auditReason }),
    list: listPage,
  }

  return { list, detail, refusal }
}
