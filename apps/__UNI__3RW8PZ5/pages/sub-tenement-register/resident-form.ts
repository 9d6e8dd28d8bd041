/*
 * Holds the registration form as plain data with its rules. `newResidentForm` fills it, from a
 * stored resident or with defaults; one of the two lists of checks judges it; and `registrationOf`
 * turns it into what the server gets. The form keeps the stored resident in `stored`, and its
 * presence is what marks an edit in the functions below. Codes are held as text in the form, and
 * some become numbers again on the way out.
 */
import { dayOf } from '@platform/dates'
import type { HouseRelation } from '@estate/common/api/house/house'
import type { Resident } from '@estate/common/api/house/residents'
import { permanentExpTime } from '@estate/common/dictionaries'
import { hasNoEmoji, isFilled, type Check } from '@estate/components/form/checks'
import { accessChecks } from '@estate/components/resident/access'
import { endOf, startOf, today } from '@estate/components/resident/access-days'
import { isWholeCard, newIdCard } from '@estate/components/credential/id-card'
import { lacksOwner } from '@estate/components/resident/house-form'
import type { OwnerChange } from '@estate/components/resident/owner-change'
import { isResidentNumber } from '@estate/components/resident/phone'
import { houseText } from '@estate/utils/text'

/**
 * Null and undefined become '', and a code reads the same whether it came as 1 or '1'.
 */
const text = (value: unknown) => String(value ?? '')

/** What staff enter of a resident; with `stored`, of one who is registered already. */
export function newResidentForm(stored?: Resident) {
  // An empty type also falls back to '1', which `??` would let through.
  const householdType = text(stored?.householdType) || '1'
  // Any validity other than 0 opens the form with limited access, but just 1 takes the end day
  // from `expTime`; otherwise an edit starts with today. A new form has no end day, so it must be
  // chosen once access is limited.
  const validity = Number(stored?.permissionValidityType ?? 0)
  // `memberType` is taken over for type '2' and `rentStopTime` for type '3', so a leftover of
  // another type doesn't get into the form.
  return {
    stored,
    houseId: text(stored?.houseId),
    houseName: stored ? houseText(stored) : '',
    /** Nothing while that isn't known. */
    hasOwner: undefined as boolean | undefined,
    members: [] as HouseRelation[],
    householdType,
    memberType: householdType === '2' ? text(stored?.memberType) : '',
    rentStopTime: householdType === '3' ? text(stored?.rentStopTime) : '',
    firstDay: dayOf(text(stored?.checkInTime || stored?.effTime)) || today(),
    accessType: validity ? '1' : '0',
    endDay: stored ? (validity === 1 && dayOf(text(stored.expTime))) || today() : '',
    pwdStatus: '0',
    personName: text(stored?.personName),
    telephone: text(stored?.telephone),
    credential: {
      credentialType: text(stored?.credentialType) || '111',
      credentialNo: text(stored?.credentialNo),
      problem: '',
    },
    gender: text(stored?.gender) || '1',
    plates: text(stored?.plateNumberStr).split(',').filter(Boolean),
    card: newIdCard(),
    nationalityCode: text(stored?.nationalityCode),
    registerType: text(stored?.registerType),
    /** Codes of the household place, from the province down, and its whole name. */
    place: [stored?.provinceCode, stored?.cityCode, stored?.countyCode, stored?.streetCode].map(text),
    placeName: '',
    address: text(stored?.address),
    picUrl: text(stored?.picUrl),
    /** Path of the picture that was taken on the next page. */
    takenFace: '',
    /** The number of the person whose name and picture were taken over. */
    importedNumber: '',
    /** What the server said of a person in a house. */
    review: { of: '', state: 0 },
    /** The police want to know of every resident. */
    isPoliceInformed: false,
  }
}

/**
 * Follows the function's result, so the casts in there settle the types of `hasOwner` and
 * `members`.
 */
export type ResidentForm = ReturnType<typeof newResidentForm>

/** Whom the server is asked about: by their telephone, or else by their document. */
export function identityOf({ telephone, credential }: Pick<ResidentForm, 'telephone' | 'credential'>) {
  const { credentialNo, credentialType } = credential
  // The telephone wins and the document is then left out, so correcting the document doesn't make
  // another identity. With neither there is nobody to ask about, and callers must expect
  // undefined.
  if (telephone) return { telephone }
  return credentialNo ? { credentialNo, credentialType } : undefined
}

/** An answer counts only for the person and the house that were asked about. */
export const reviewKey = (form: ResidentForm) => JSON.stringify([form.houseId, identityOf(form)])

/**
 * Both codes are compared as text. An owner who is not approved yet doesn't count.
 */
const isApprovedOwner = ({ householdType, auditStatus }: HouseRelation) =>
  String(householdType) === '1' && String(auditStatus) === '2'

/** An owner comes into a house that has one already. */
export function replacesOwner({ stored, householdType, members, telephone, credential }: ResidentForm) {
  if (householdType !== '1') return false
  // A new owner replaces any approved one, whoever that is.
  if (!stored) return members.some(isApprovedOwner)
  // In an edit the approved owner may be this very resident, so number and document are compared;
  // one owner who differs is enough.
  return members.filter(isApprovedOwner).some((owner: Resident | HouseRelation) => {
    // A number is compared when it is whole and the owner's reads as a number other than 0. An
    // owner with '' or with masked digits, as in '137****0009', gives no difference here.
    const hasOtherNumber =
      telephone.length === 11 && !!Number(owner.telephone) && owner.telephone !== telephone
    const { credentialNo } = credential
    // An empty document number on the form decides nothing.
    return hasOtherNumber || (!!credentialNo && credentialNo !== (owner as Resident).credentialNo)
  })
}

type ResidentCheck = Check<ResidentForm>

/**
 * Length comes before validity, so that '1371234' is called incomplete and not invalid. An empty
 * number passes both, as a resident may have none.
 */
const personChecks: ResidentCheck[] = [
  ['telephone', number => !number || number.length === 11, '手机号未完善'],
  ['telephone', number => !number || isResidentNumber(number), '手机号码无效'],
  ['personName', isFilled, '请填写姓名'],
]

/**
 * Days are text with the year first, so comparing them as strings follows the calendar:
 * '2026-05-05' is less than '2026-05-06' and fails.
 */
const dayChecks: ResidentCheck[] = [
  ['firstDay', day => day >= today(), '入住日期不能早于当前日期！'],
  ...(accessChecks as ResidentCheck[]),
]

/**
 * Each rule lets the other household types pass. The message is a parameter because the two lists
 * word a missing member type differently.
 */
const typeChecks = (noMemberType: string): ResidentCheck[] => [
  ['rentStopTime', (time, { householdType }) => householdType !== '3' || !!time, '请确认租赁日期'],
  ['memberType', (type, { householdType }) => householdType !== '2' || !!type, noMemberType],
]

/**
 * Makes a check that passes at once unless the police are to be informed, and otherwise asks for a
 * truthy result. It reads the whole form, not the field's value.
 */
const forPolice =
  (test: (form: ResidentForm) => unknown): ResidentCheck[1] =>
  (_value, form) =>
    !form.isPoliceInformed || !!test(form)

/**
 * Of the household place the province alone is required here. The character checks hold whether
 * the police are informed or not.
 */
const detailChecks: ResidentCheck[] = [
  ['personName', hasNoEmoji, '存在非法字符'],
  ['card', isWholeCard, '请上传正反两面的身份证'],
  ['nationalityCode', forPolice(form => form.nationalityCode), '请选择国籍'],
  ['registerType', forPolice(form => form.registerType), '请选择人口登记类型'],
  ['credential', forPolice(form => form.credential.credentialNo), '请输入证件号'],
  ['place', forPolice(form => form.place[0]), '请选择户籍'],
  ['address', hasNoEmoji, '存在非法字符'],
]

/**
 * An owner not known yet passes; a tenant is stopped once the server has said that the house has
 * none.
 */
const ownerCheck: ResidentCheck = ['hasOwner', (_, form) => !lacksOwner(form), '该房屋无业主，请先添加业主']

export const presentText = '该房屋下已有此用户，请前往WEB端进行编辑'

/**
 * The first failure gives the message, so this is the order in which staff are led through the
 * form. The answer about the person blocks just while its key still fits: state 2 for house 7 says
 * nothing once house 8 is chosen.
 */
export const newResidentChecks: ResidentCheck[] = [
  ['houseId', isFilled, '请确认房屋'],
  ...personChecks,
  ...dayChecks,
  ...typeChecks('请确定关系'),
  ...detailChecks,
  ['review', ({ of, state }, form) => state !== 2 || of !== reviewKey(form), presentText],
  ownerCheck,
]

/**
 * The house and the person are settled in an edit, so neither is checked. The types come before
 * the days here.
 */
export const editChecks: ResidentCheck[] = [
  ...personChecks,
  ...typeChecks('信息未完善'),
  ...dayChecks,
  ...detailChecks,
  ownerCheck,
]

/** Of the choices for the earlier owner only what belongs to the present one. */
function changeFields({ verifyHouseholdType, verifyMemberType, verifyRentStopTime }: OwnerChange) {
  // With '2' the rent date is dropped, with '3' the member type, and with any other type both,
  // even if they were filled in before the choice changed.
  if (verifyHouseholdType === '2') return { verifyHouseholdType, verifyMemberType }
  return verifyHouseholdType === '3' ? { verifyHouseholdType, verifyRentStopTime } : { verifyHouseholdType }
}

/** What is registered, made anew from the form each time. */
export function registrationOf(
  form: ResidentForm,
  card: { credentialPicFront?: string; credentialPicBack?: string } = {},
  change?: OwnerChange,
): Resident {
  const { stored, householdType, credential, place, accessType, endDay } = form
  const [provinceCode, cityCode, countyCode, streetCode] = place
  // For the end day 2026-07-01 a new resident gets 23:59:59 and an edited one 00:00:00.
  const endOfAccess = stored ? startOf : endOf
  // Later spreads win, so the order counts: the pictures in `card` must come after the stored
  // fields to replace the stored ones. Fields of another household type are sent as '' to clear
  // them, while the place is left out altogether without a province. `pwdStatus` goes out for new
  // residents alone.
  return {
    memberType: householdType === '2' ? form.memberType : '',
    rentStopTime: householdType === '3' ? form.rentStopTime : '',
    ...(!stored && { pwdStatus: form.pwdStatus }),
    householdType,
    credentialType: credential.credentialType,
    gender: Number(form.gender),
    telephone: form.telephone,
    credentialNo: credential.credentialNo,
    effTime: startOf(form.firstDay),
    checkInTime: startOf(form.firstDay),
    permissionValidityType: Number(accessType),
    expTime: accessType === '1' ? endOfAccess(endDay) : permanentExpTime,
    houseId: form.houseId,
    personName: form.personName,
    address: form.address,
    plateNumberArray: form.plates,
    nationalityCode: form.nationalityCode || undefined,
    registerType: Number(form.registerType) || undefined,
    ...(provinceCode && { provinceCode, cityCode, countyCode, streetCode }),
    picUrl: form.picUrl || undefined,
    ...(stored ? storedFields(stored) : { houseName: form.houseName }),
    ...card,
    ...(change && changeFields(change)),
  }
}

/**
 * Carried over from the stored resident unchanged. `houseName` is the stored name, not the form's,
 * which `houseText` has made for display.
 */
const storedFields = ({
  relaId,
  personId,
  buildingName,
  unitName,
  houseName,
  plateNumber,
  credentialPicFront,
  credentialPicBack,
}: Resident) => ({
  relaId,
  personId,
  buildingName,
  unitName,
  houseName,
  plateNumber,
  credentialPicFront,
  credentialPicBack,
})
