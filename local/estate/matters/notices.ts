import { hour, makeId, timeText } from '../ids'
import { find, type Services } from '../services'
import { noticeRows } from '../tables/notices'

export interface Notice {
  noticeId: string
  noticeTitle: string
  /** Rich text. */
  content: string
  /** "1" = about the owner's houses. */
  businessType: string
  pubTime: string
  /** Accounts that have read it. */
  readers: Set<string>
}

/** Newest first. */
export const seedNotices = (): Notice[] =>
  noticeRows.map(([noticeTitle, content, hours, businessType = '0'], index) => ({
    noticeId: makeId('notice', index + 1),
    noticeTitle,
    content,
    businessType,
    pubTime: timeText(Date.now() - hours * hour),
    readers: new Set(),
  }))

/** A notice as one user sees it. */
export const noticeFor = ({ userId }: { userId: string }, { readers, ...notice }: Notice) => ({
  ...notice,
  status: readers.has(userId) ? '1' : '0',
})

export const noticeServices: Services = {
  'GET /pmd/notice/:noticeId': ({ estate, user, params }) => {
    const notice = find(estate.notices, 'noticeId', params.noticeId, '公告')
    notice.readers.add(user.userId)
    return noticeFor(user, notice)
  },
}
