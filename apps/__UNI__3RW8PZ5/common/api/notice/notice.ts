import type { PageQuery } from '@estate/config/environment'
import { call, callPage } from '../call'

export interface Notice {
  noticeTitle: string
  /** Rich text. */
  content: string
  pubTime: string
}

/** The notice counts as read from then on. */
export const getNoticeById = call<Notice, { noticeId: string }>('GET /pmd/notice/:noticeId')

export interface NoticeEntry extends Notice {
  noticeId: string
  /** "1" = read. */
  status?: string
  /** "1" = about the user's houses. */
  businessType?: string
}

/** Each record has one key: a time, under which its notices stand. */
export const getNoticesByTime = callPage<Record<string, NoticeEntry[]>, PageQuery>(
  'GET /pmd/notice/pageByTime',
)

export const readAllNotices = call('PUT /pmd/notice/checkedAll', { asQuery: true })

/** The newest one that the user hasn't read. */
export const getUnreadNotice = call<Notice | undefined>('GET /pmd/notice/getUnreadNotice')

/** A notice as its publishers see it. */
export interface PublishedNotice extends Notice {
  noticeId: string
  /** The recipients, with "," between them. */
  names?: string
  allStaff?: boolean
}

export const getPublishedNoticePage = callPage<PublishedNotice, PageQuery>(
  'GET /pmd/notice/staff/publish/page',
)

export const getPublishedNotice = call<PublishedNotice, { noticeId: string }>(
  'GET /pmd/staff/noticeAndStaffName/:noticeId',
)

export interface NewNotice {
  noticeTitle: string
  noticeType: '0'
  content: string
  /** Rich text. */
  contentType: '2'
  sender: string
  userIds: string[]
}

export const publishNotice = call<unknown, NewNotice>('POST /pmd/notice/staff/publish')
