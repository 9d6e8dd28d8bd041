/*
 * Holds the form for adding a member to a house, from its first values to the application that is
 * sent. `newMemberForm` fills it, empty or from an earlier application, `memberChecks` says what
 * must be right, and `memberApplication` turns it into the request. The last checks nothing
 * itself, so the checks belong before it. Days are compared as texts, which works as long as they
 * are written year first with leading zeros.
 */
import { dayOf } from '@platform/dates'
import { storedPicture } from '@estate/components/picked-files'
import type { HouseApplicationForm, HouseRelation } from '@estate/common/api/house/house'
import type { Resident } from '@estate/common/api/house/residents'
import { hasNoEmoji, isFilled, type Check } from '@estate/components/form/checks'
import { accessTimes, endOf, startOf, today } from '@estate/components/resident/access-days'
import { isWholeCard } from '@estate/components/credential/id-card'
import { isResidentNumber } from '@estate/components/resident/phone'

/** With `member`, their application is made again. */
export function newMemberForm(member?: Resident) {
  const { relaId, telephone = '', personName = '', credentialType, credentialNo = '' } = member ?? {}
  // A lease that has already ended is moved up to today further down: on 2026-05-06, a stored
  // 2026-05-01 becomes 2026-05-06, while a later day is kept.
  const rentStopDay = dayOf(member?.rentStopTime)
  return {
    houseId: '',
    telephone,
    code: '',
    credential: { credentialType: String(credentialType ?? ''), credentialNo, problem: '' },
    personName,
    /** The name is known, and not for the user to change. */
    isNameFixed: !!member,
    householdType: String(member?.householdType ?? '2'),
    memberType: String(member?.memberType ?? ''),
    checkInDay: today(),
    rentStopDay: rentStopDay && rentStopDay < today() ? today() : rentStopDay,
    card: {
      front: picturesAt(member?.credentialPicFront),
      back: picturesAt(member?.credentialPicBack),
    },
    /** What is applied for again, as long as it is the same person. */
    again: relaId && { relaId, telephone },
  }
}

const picturesAt = (path?: string) => (path ? [storedPicture(path)] : [])

export type MemberForm = ReturnType<typeof newMemberForm>

/** Why somebody with this number can't be added, and their name. */
export function presentMember(members: HouseRelation[], telephone: string) {
  // States 0, 1 and 2 block a second entry with the same number. In any other state, such as 9,
  // the person can be added again.
  const member = members.find(
    member => member.telephone === telephone && ['0', '1', '2'].includes(String(member.auditStatus)),
  )
  return (
    member && {
      personName: member.personName,
      refusal: String(member.auditStatus) === '2' ? '住户已存在，无法申请' : '请勿重复添加',
    }
  )
}

/** The old and the young may have no telephone; their document is enough. */
const ifReachable =
  (test: (value: string) => boolean): Check<MemberForm>[1] =>
  (value, { telephone, credential }) =>
    (!telephone && !!credential.credentialNo) || test(value)

/**
 * Tenants need the end of their lease but no family relation; for everyone else it is the other
 * way round. The checks and the application both follow this.
 */
const isTenant = ({ householdType }: MemberForm) => householdType === '3'

/**
 * The order decides which message the user reads, as the first failing check wins. An empty lease
 * end would fail all three of its checks, so the one for a missing day comes first. The document
 * type also precedes the telephone: a document number without a type is enough for `ifReachable`
 * to let an empty telephone and code pass.
 */
export const memberChecks: Check<MemberForm>[] = [
  [
    'credential',
    ({ credentialNo, credentialType }, { telephone }) => !!telephone || !credentialNo || !!credentialType,
    '请选择证件类型',
  ],
  ['houseId', isFilled, '请确认房屋'],
  ['telephone', ifReachable(isResidentNumber), '请输入手机号码'],
  ['code', ifReachable(isFilled), '请输入手机验证码'],
  ['personName', name => !!name.trim() && hasNoEmoji(name), '请填写姓名'],
  ['memberType', (type, form) => isTenant(form) || !!type, '请选择亲属关系'],
  ['rentStopDay', (day, form) => !isTenant(form) || !!day, '请确认租赁日期'],
  ['rentStopDay', (day, form) => !isTenant(form) || day >= today(), '截止时间不能早于当天'],
  ['rentStopDay', (day, form) => !isTenant(form) || day >= form.checkInDay, '截止时间不能早于入住日期！'],
  ['card', isWholeCard, '请上传正反两面的身份证'],
  ['checkInDay', day => day >= today(), '入住日期不能早于当前日期！'],
]

export function memberApplication(form: MemberForm): HouseApplicationForm {
  const { houseId, householdType, telephone, code, personName, credential, checkInDay, rentStopDay, again } =
    form
  // Spreading an empty text or undefined adds no key, so an empty telephone, code or document
  // number is absent from the request rather than sent empty. `relaId` goes along only while the
  // telephone is still the one of the earlier application; with another number it counts as a new
  // person.
  return {
    origin: '2',
    codeType: 'YZ_BIND_HOUSE',
    householdType,
    houseId,
    ...(telephone && { phone: telephone, telephone }),
    ...(code && { code }),
    name: personName,
    personName: personName.trim(),
    credentialType: credential.credentialType,
    ...(credential.credentialNo && { credentialNo: credential.credentialNo }),
    ...(isTenant(form) ? { rentStopTime: endOf(rentStopDay) } : { memberType: form.memberType }),
    ...accessTimes(checkInDay, isTenant(form) ? rentStopDay : ''),
    checkInTime: startOf(checkInDay),
    ...(again && again.telephone === telephone && { relaId: again.relaId }),
  }
}
