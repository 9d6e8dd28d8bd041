import type { RequestResult } from '@platform/http'
import type { PageQuery } from '@platform/pager'
import type { Query } from '@platform/navigation'
import type { Page } from '@platform/page'
import type { PageData } from '@estate/common/api/request'
import type { Row, Section } from './rows'

/**
 * Waits for a decision and has every open list and detail follow. After a success the user reads `done`, and with
 * `leaves` a detail goes back. False: undecided still.
 */
export type Send = (
  request: Promise<RequestResult>,
  options?: { done?: string; leaves?: boolean },
) => Promise<boolean>

/**
 * A button of a record. It asks its own questions (`ask`), opens pages (`navigateToPage`) and sends. `page` is the
 * one on which it stands.
 */
export interface Step<Item> {
  name: string
  /** Path of its picture; the first of three buttons needs one. */
  icon?: string
  run(item: Item, send: Send, page: Page): unknown
}

interface Shown<Item> {
  /** Path of the picture that names its state. */
  stamp?(item: Item): string | undefined
  rows: Row<Item>[]
  /** What this user may do with it now; the last one is the main one. */
  steps?(item: Item): Step<Item>[]
}

/** The records of one kind, by their state: the page is `<RecordList :list />`. */
export interface RecordList<Item> extends Shown<Item> {
  /** A single one is not shown. */
  tabs: { name: string; status: string }[]
  /** `text` is what was searched for. */
  load(query: PageQuery & { status: string; text: string }): Promise<RequestResult<PageData<Item>>>
  title(item: Item): string | undefined
  /** Path of the picture before the title, and a word after it. */
  icon?(item: Item): string | undefined
  mark?(item: Item): string | false
  open?(item: Item): void
  /** With it, the list can be searched. */
  searchHint?: string
}

/** One record: the page is `<RecordDetail :detail />`, with more cards as its content. */
export interface RecordDetail<Item> extends Shown<Item> {
  load(query: Query): Promise<RequestResult<Item>>
  title?(item: Item): string | undefined
  sections?: Section<Item>[]
  /** What the user has to do elsewhere now; stands over the buttons. */
  hint?(item: Item): string | false
}

/** The reason why a record is refused: the page is `<RefusalPage :refusal />`. */
export interface Refusal {
  maxLength: number
  /** What the user reads who gives no reason. */
  missing?: string
  question: { title: string; content?: string; confirmText?: string }
  send(query: Query, reason: string): Promise<RequestResult>
  done?: string
  /** Router key of the list that is shown after it, or another way to its end. */
  list: string | ((page: Page, delay: number) => void)
}
