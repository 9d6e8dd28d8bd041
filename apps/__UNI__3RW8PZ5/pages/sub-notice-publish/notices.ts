/*
 * Tells the shared record pages how to load, label and open published notices. A tap in the list
 * hands the noticeId to the detail page, whose load takes it back from the page's query. The
 * detail has no rows of its own.
 */
import { minuteOf } from '@platform/dates'
import { plainText } from '@platform/plain-text'
import {
  getPublishedNotice,
  getPublishedNoticePage,
  type PublishedNotice,
} from '@estate/common/api/notice/notice'
import type { RecordDetail, RecordList } from '@estate/components/record/record-pages'
import { navigateToPage } from '@estate/router/router'

/**
 * allStaff wins over the names. Otherwise "A,B" becomes "A B", and missing names stay undefined.
 */
export const recipientsOf = ({ allStaff, names }: PublishedNotice) =>
  allStaff ? '所有人' : names?.replaceAll(',', ' ')

export const noticeList: RecordList<PublishedNotice> = {
  tabs: [{ name: '', status: '' }],
  // The single tab has no status, so none is passed on.
  load: ({ current, size }) => getPublishedNoticePage({ current, size }),
  title: ({ noticeTitle }) => noticeTitle,
  rows: [
    ['内容', ({ content }) => plainText(content), { lines: 1 }],
    ['发布对象', recipientsOf, { lines: 1 }],
    ['发布时间', ({ pubTime }) => minuteOf(pubTime)],
  ],
  open: ({ noticeId }) => navigateToPage('p-notice-detail', { noticeId }),
}

export const noticeDetail: RecordDetail<PublishedNotice> = {
  load: ({ noticeId = '' }) => getPublishedNotice({ noticeId }),
  rows: [],
}
