/*
 * Rules for looking up residents and showing them: what a search must contain, which rows a
 * resident is shown in, and how an edit changes the resident at hand. Codes are turned into
 * strings before they are compared or looked up, so 2 and '2' count alike.
 */
import type { Resident } from '@estate/common/api/house/residents'
import { HouseholdType } from '@estate/common/dictionaries'
import { hasNoEmoji, type Check } from '@estate/components/form/checks'
import type { Row } from '@estate/components/record/rows'

export interface ResidentQuery {
  personName: string
  phone: string
  houseId: string
}

/**
 * The order matters, as the first check that fails gives the message. One of the three fields is
 * enough, so an empty phone passes the length check and a search by name alone goes through.
 */
export const queryChecks: Check<ResidentQuery>[] = [
  ['personName', (_, { personName, phone, houseId }) => !!(personName || phone || houseId), '请填写查询信息'],
  ['phone', (phone: string) => !phone || phone.length === 11, '请输入正确的手机号码'],
  ['personName', hasNoEmoji, '存在非法字符'],
]

export const isApproved = ({ auditStatus }: Resident) => String(auditStatus) === '2'

/**
 * A code that is not listed gives undefined, not an error.
 */
const genders: Record<string, string | undefined> = { 1: '男', 2: '女' }

export const residentRows: Row<Resident>[] = [
  ['姓名', resident => resident.personName],
  ['性别', resident => genders[String(resident.gender)]],
  ['手机号', resident => resident.telephone],
  ['身份', resident => HouseholdType[resident.householdType]],
]

/** The document is an identity card with a whole number. */
export const hasIdentityCard = ({ credentialType, credentialNo }: Resident) =>
  String(credentialType) === '111' && credentialNo?.length === 18

/**
 * Each of these is taken from the edit even when the edit lacks it, so a missing `memberType`
 * wipes the registered one. A field that is not listed, such as `auditStatus`, keeps its value.
 * Number plates are handled apart, because they come as an array and are kept as one string joined
 * by commas.
 */
const editedFields = [
  'buildingName',
  'unitName',
  'houseName',
  'personName',
  'gender',
  'houseId',
  'householdType',
  'credentialNo',
  'credentialType',
  'memberType',
  'rentStopTime',
  'picUrl',
  'credentialPicFront',
  'credentialPicBack',
  'nationalityCode',
  'registerType',
  'provinceCode',
  'cityCode',
  'countyCode',
  'streetCode',
  'address',
  'relaId',
  'telephone',
  'checkInTime',
  'effTime',
  'expTime',
  'permissionValidityType',
]

/** The resident after an edit of the registration. */
export const withEdited = (
  resident: Resident,
  edited: Record<string, unknown> & { plateNumberArray?: string[] },
): Resident => ({
  ...resident,
  ...Object.fromEntries(editedFields.map(field => [field, edited[field]])),
  plateNumberStr: (edited.plateNumberArray ?? []).join(','),
})
