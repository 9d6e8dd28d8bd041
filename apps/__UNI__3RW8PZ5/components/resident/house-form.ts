/*
 * Carries a resident's application for a house from an empty or refilled form, through its checks,
 * to the body that is sent. Days are kept as days while the user edits, and `houseApplication`
 * turns them into times. The household type steers most rules: "1" is the owner, "2" needs a
 * member type, and "3" is a tenant, whose stay ends with the rent.
 */
import { dayOf } from '@platform/dates'
import type { HouseApplicationForm, HouseRelation } from '@estate/common/api/house/house'
import { houseText } from '@estate/utils/text'
import { isFilled, type Check } from '../form/checks'
import { accessTimes, startOf, today } from './access-days'
import { isWholeCard, newIdCard } from '../credential/id-card'

/**
 * A function, so that each form gets the current day and a card of its own. `hasOwner` starts as
 * false, which holds back everyone but an owner until it is set.
 */
export const newHouseForm = (personName = '') => ({
  houseId: '',
  /** The whole name. */
  houseName: '',
  /** Whether the house has an approved owner; nothing while that isn't known. */
  hasOwner: false as boolean | undefined,
  personName,
  householdType: '1',
  memberType: '',
  checkInDay: today(),
  rentStartTime: '',
  rentStopTime: '',
  card: newIdCard(),
  /** Of an application that is made again. */
  again: undefined as Pick<HouseRelation, 'relaId' | 'housePeopleRel'> | undefined,
})

export type HouseForm = ReturnType<typeof newHouseForm>

/** The form for an application that was refused or withdrawn. */
export const houseFormAgain = (relation: HouseRelation): HouseForm => ({
  ...newHouseForm(relation.personName),
  houseId: relation.houseId,
  houseName: houseText(relation),
  hasOwner: undefined,
  householdType: String(relation.householdType),
  memberType: String(relation.memberType ?? ''),
  rentStartTime: relation.rentStartTime ?? '',
  rentStopTime: relation.rentStopTime ?? '',
  again: { relaId: relation.relaId, housePeopleRel: relation.housePeopleRel },
})

/**
 * Compares with a string, which is why `houseFormAgain` converts the type it gets from a relation.
 */
const isTenant = ({ householdType }: HouseForm) => householdType === '3'

/** Nobody but an owner comes first. */
export const lacksOwner = ({ householdType, hasOwner }: Pick<HouseForm, 'householdType' | 'hasOwner'>) =>
  householdType !== '1' && hasOwner === false

/**
 * An unknown owner (undefined) passes, since `lacksOwner` asks for exactly false. The rent's end
 * is compared by its day, so a tenant may move in and out on the same day.
 */
export const houseChecks: Check<HouseForm>[] = [
  ['houseId', isFilled, '请确认信息'],
  ['rentStopTime', (time, form) => !isTenant(form) || !!time, '请确认信息'],
  ['memberType', (type, { householdType }) => householdType !== '2' || !!type, '请确认信息'],
  ['checkInDay', day => day >= today(), '入住日期不能早于当前日期！'],
  [
    'rentStopTime',
    (time, form) => !isTenant(form) || dayOf(time) >= form.checkInDay,
    '截止时间不能早于入住日期！',
  ],
  ['hasOwner', (_, form) => !lacksOwner(form), '该房屋无业主，无法添加家属/租客。'],
  ['card', isWholeCard, '请上传正反两面的身份证'],
]

/**
 * Later spreads win. `accessTimes` ends a tenant's access at 23:59:59 of the last day, then
 * `expTime` replaces that with the exact end of the rent; others get no last day and so permanent
 * access. An empty `memberType` stays an empty string instead of becoming 0.
 */
export const houseApplication = (form: HouseForm, telephone: string): HouseApplicationForm => ({
  houseId: form.houseId,
  householdType: form.householdType,
  rentStartTime: form.rentStartTime,
  rentStopTime: form.rentStopTime,
  personName: form.personName,
  memberType: form.memberType && Number(form.memberType),
  credentialPicFront: '',
  credentialPicBack: '',
  ...accessTimes(form.checkInDay, isTenant(form) ? dayOf(form.rentStopTime) : ''),
  checkInTime: startOf(form.checkInDay),
  ...(isTenant(form) && { expTime: form.rentStopTime }),
  telephone,
  ...form.again,
})
