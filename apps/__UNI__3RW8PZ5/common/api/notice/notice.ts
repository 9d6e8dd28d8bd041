import { call } from '../call'

export interface Notice {
  noticeTitle: string
  /** Rich text. */
  content: string
  pubTime: string
}

/** The notice counts as read from then on. */
export const getNoticeById = call<Notice, { noticeId: string }>('GET', '/pmd/notice/:noticeId')
