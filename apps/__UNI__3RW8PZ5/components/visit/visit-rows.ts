/*
 * Turns a visitor invitation into labelled rows of text for cards and for the details, and picks
 * the stamp picture for its audit status. A row pairs a label with a function that reads the
 * invitation. Rows used in both places are defined once in `visitRow` and taken from there into
 * `visitDetailRows`. The small text functions above them are pure, and the lookups among them give
 * undefined for a code they don't know.
 */
import { dayOf, minuteOf } from '@platform/dates'
import { cronToDesc } from '@estate/utils/cron'
import type { EntouragePerson, VisitorInvitation } from '@estate/common/api/visit/visit'
import { VisitorType } from '@estate/common/dictionaries'
import { houseText } from '@estate/utils/text'
import type { Row } from '../record/rows'

type Times = Pick<VisitorInvitation, 'period' | 'startTime' | 'endTime'>

/** A visit that recurs: when, and its first and last day. Any other: its begin and end to the minute. */
export function visitTimeText({ period, startTime, endTime }: Partial<Times>): string {
  // `period` decides alone: with it the times shrink to days, without it they keep their minutes.
  if (period) return `${cronToDesc(period)}\n${dayOf(startTime)}~${dayOf(endTime)}`
  return startTime ? `${minuteOf(startTime)} ~\n${minuteOf(endTime)}` : ''
}

/**
 * The spread comes first, so the names for 2, 3 and 7 win over entries of `VisitorType` with the
 * same keys.
 */
const visitorTypeText = (type: string): string | undefined =>
  ({ ...VisitorType, 2: '快递人员', 3: '外卖人员', 7: '外协人员' })[type]

/**
 * "13812345678" becomes "138****5678". A missing or empty number is returned as it is, which lets
 * `companion` put "-" in its place.
 */
export const maskPhone = (phone?: string) => phone && `${phone.slice(0, 3)}****${phone.slice(7, 11)}`

const companion = ({ personName, mobileNo }: EntouragePerson) =>
  `${personName}（${maskPhone(mobileNo) || '-'}）`

export const visitStamp = ({ auditStatus }: VisitorInvitation): string | undefined =>
  ({
    0: 'common/icon_wait_check.png',
    1: 'common/icon_pending_property_review.png',
    2: 'common/icon_label_pass_green.png',
    9: 'common/icon_accept_check_failure.png',
  })[auditStatus]

const registerTypeText = (type = ''): string | undefined =>
  ({ 1: '物业登记', 2: '住户申请', 3: '自主申请' })[type]

type VisitRow = Row<VisitorInvitation>

/** The rows that cards and details share, by their label. */
export const visitRow = {
  type: ['访客类型', ({ visitorType }) => visitorTypeText(visitorType)],
  opening: ['开门方式', ({ registerType }) => registerTypeText(registerType)],
  phone: ['手机号码', ({ mobileNo }) => mobileNo],
  host: ['被访人', visit => `${houseText(visit)} ${visit.beVisitorName ?? ''}`.trim()],
  plate: ['车牌号', ({ plateNumber }) => plateNumber],
  time: ['访问时间', visitTimeText],
  reason: ['来访事由', ({ reason }) => reason, { lines: 2 }],
  count: ['随行人数', ({ personCount }) => personCount || undefined],
} satisfies Record<string, VisitRow>

const { type, opening, phone, host, plate, time } = visitRow

/**
 * The reason is defined anew here, without the `lines: 2` of the shared row, and the names of the
 * companions stand in for their count.
 */
export const visitDetailRows: VisitRow[] = [
  type,
  ['访客姓名', ({ visitorName }) => visitorName],
  opening,
  phone,
  host,
  plate,
  time,
  ['来访事由', ({ reason }) => reason],
  ['随行人员', ({ entourageList }) => entourageList?.map(companion).join('\n')],
  [
    '访客照片',
    ({ picUrl }) => (picUrl ? undefined : '暂无照片'),
    { pictures: ({ picUrl }) => (picUrl ? [picUrl] : []) },
  ],
]

/** The cards below a visit's own. */
export const visitSections = [
  {
    title: '未通过原因',
    // The status is compared as text; it is the one for which `visitStamp` picks the failure
    // picture.
    isShown: ({ auditStatus }: VisitorInvitation) => auditStatus === '9',
    rows: [['原因', ({ rejectReason }) => rejectReason]] as VisitRow[],
  },
]
