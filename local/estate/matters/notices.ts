import { day, hour, makeId, timeText } from '../ids'
import { personNamed, staff, staffOf } from '../people/people'
import { homeProject, projectOf, projects } from '../places/projects'
import { find, page, Refusal, type Call, type Services } from '../services'
import { noticeRows, otherNoticeRows } from '../tables/notices'

export interface Notice {
  noticeId: string
  projectId: string
  noticeTitle: string
  /** Rich text. */
  content: string
  /** "1" = about the owner's houses. */
  businessType: string
  pubTime: string
  /** Accounts that have read it. */
  readers: Set<string>
  /** Member of staff who published it, and for which colleagues. */
  publisher?: string
  names?: string
  allStaff?: boolean
}

/** Newest first in each project. */
export const seedNotices = (): Notice[] =>
  [
    ...noticeRows.map(row => ({ project: homeProject, row })),
    ...otherNoticeRows.map(row => ({ project: projects[2]!, row })),
  ].map(({ project, row: [noticeTitle, content, hours, businessType = '0'] }, index) => ({
    noticeId: makeId('notice', index + 1),
    projectId: project.projectId,
    noticeTitle,
    content,
    businessType,
    pubTime: timeText(Date.now() - hours * hour),
    readers: new Set(),
    ...(businessType === '0' && { publisher: personNamed('陈建国').id, allStaff: true }),
  }))

/** A notice as one user sees it. */
const noticeFor = ({ userId }: { userId: string }, { readers, ...notice }: Notice) => ({
  ...notice,
  status: readers.has(userId) ? '1' : '0',
})

const noticesOf = (call: Call) =>
  call.estate.notices.filter(({ projectId }) => projectId === projectOf(call).projectId)

/** "今天", "昨天", or the day. */
const dayLabel = (time: string) => {
  const name = [0, 1].findIndex(days => timeText(Date.now() - days * day).slice(0, 10) === time.slice(0, 10))
  return ['今天', '昨天'][name] ?? time.slice(0, 10)
}

export const noticeServices: Services = {
  'GET /pmd/notice/getUnreadNotice': call =>
    noticesOf(call).find(({ readers }) => !readers.has(call.user.userId)),

  'GET /pmd/notice/pageByTime': call => {
    const { records, ...counts } = page(noticesOf(call), call.query)
    const labels = [...new Set(records.map(({ pubTime }) => dayLabel(pubTime)))]
    return {
      ...counts,
      records: labels.map(label => ({
        [label]: records
          .filter(({ pubTime }) => dayLabel(pubTime) === label)
          .map(notice => noticeFor(call.user, notice)),
      })),
    }
  },

  'PUT /pmd/notice/checkedAll?': call =>
    noticesOf(call).forEach(({ readers }) => void readers.add(call.user.userId)),

  'GET /pmd/notice/staff/publish/page': ({ estate, user, query }) =>
    page(
      estate.notices.filter(({ publisher }) => publisher === user.id).map(notice => noticeFor(user, notice)),
      query,
    ),

  'GET /pmd/staff/noticeAndStaffName/:noticeId': ({ estate, user, params }) =>
    noticeFor(user, find(estate.notices, 'noticeId', params.noticeId, '通知')),

  'POST /pmd/notice/staff/publish': call => {
    const { noticeTitle, content, userIds } = call.body
    if (!noticeTitle || !userIds?.length) throw new Refusal('请确认信息')
    const { notices } = call.estate
    notices.unshift({
      noticeId: makeId('notice', notices.length + 1),
      projectId: projectOf(call).projectId,
      noticeTitle,
      content,
      businessType: '0',
      pubTime: timeText(Date.now()),
      readers: new Set(),
      publisher: call.user.id,
      names: staff
        .filter(({ id }) => userIds.includes(id))
        .map(({ name }) => name)
        .join(','),
      allStaff: userIds.length === staffOf(projectOf(call)).length,
    })
  },

  'GET /pmd/notice/:noticeId': ({ estate, user, params }) => {
    const notice = find(estate.notices, 'noticeId', params.noticeId, '公告')
    notice.readers.add(user.userId)
    return noticeFor(user, notice)
  },
}
