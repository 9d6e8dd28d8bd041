/*
 * Carries a visitor invitation from an empty form, or from an earlier invitation, to the request.
 * The form holds what is typed; a draft adds the visited house and the host's own number, which
 * the checks need as well. The checks come in two groups, with the visiting times between them.
 * Only at the end does invitationOf join the draft with the plan of those times.
 */
import type {
  EntouragePerson,
  InvitationForm,
  VisitorInvitation,
  VisitorPark,
} from '@estate/common/api/visit/visit'
import { VisitorType } from '@estate/common/dictionaries'
import { hasNoEmoji, isFilled, isMobileNumber, type Check } from '@estate/components/form/checks'
import { isSame } from '@estate/utils/same'
import { planFields, recurs, type VisitPlan } from './visit-plan'

/**
 * Form is derived from this result, so a new field has to be added here, and in formAgain if a
 * repeated invitation should keep it.
 */
export const newForm = () => ({
  visitorType: '',
  personName: '',
  mobileNo: '',
  reason: '',
  entourageList: [] as EntouragePerson[],
  isFace: false,
  /** Path of the visitor's face picture, and whether the estate had it before. */
  picUrl: '',
  hasStoredFace: false,
  isVehicle: false,
  park: undefined as VisitorPark | undefined,
  plate: { plates: '', isNewEngle: false },
  /** What an earlier invitation said of who is visited. */
  host: {} as Pick<VisitorInvitation, 'visitPersonId' | 'beVisitorName' | 'beVisitTelephone'>,
})

export type Form = ReturnType<typeof newForm>

/** What a new invitation takes over from an earlier one. Without a known visitor that is only who comes along. */
export function formAgain(invitation: VisitorInvitation, parks: VisitorPark[]): Partial<Form> {
  // The plate gets a default because its length is read below.
  const { entourageList = [], visitorId, visitorType, plateNumber = '' } = invitation
  if (!visitorId) return { entourageList }
  const { visitPersonId, beVisitorName, beVisitTelephone } = invitation
  // What no longer fits is replaced: an unknown visitor type by '6', a park that isn't offered by
  // the first one. The car is switched on only if there was a plate and the visit doesn't recur,
  // though the plate is kept either way. Eight characters mean a new energy plate, seven an
  // ordinary one.
  return {
    entourageList,
    visitorType: visitorType in VisitorType ? visitorType : '6',
    personName: invitation.visitorName ?? '',
    mobileNo: invitation.mobileNo ?? '',
    reason: invitation.reason ?? '',
    isFace: invitation.isFace === '1',
    picUrl: invitation.picUrl ?? '',
    isVehicle: !!plateNumber && !recurs(visitorType),
    park: parks.find(({ parkId }) => isSame(parkId, invitation.parkId)) ?? parks[0],
    plate: { plates: plateNumber, isNewEngle: plateNumber.length === 8 },
    host: { visitPersonId, beVisitorName, beVisitTelephone },
  }
}

/** A label is added to what was typed. */
export const withLabel = (reason: string, label: string) =>
  [reason, label].filter(Boolean).join('、').slice(0, 100)

/**
 * The form together with what is known outside it, so that a check can compare fields of both.
 */
export interface Draft extends Form {
  visitHouseId: string
  /** The number of who invites. */
  ownNumber: string
}

/** What is asked before the times, and after them. */
export const personChecks: Check<Draft>[] = [
  ['visitHouseId', isFilled, '被访房屋不能为空'],
  ['visitorType', isFilled, '访客类型不能为空'],
  ['personName', name => !!name.trim() && hasNoEmoji(name), '请填写访客姓名'],
  ['mobileNo', isMobileNumber, '请填写手机号码'],
  ['mobileNo', (number, { ownNumber }) => number !== ownNumber, '访客手机号与被访人手机号不能相同'],
]

/**
 * Wraps a test that matters only for a visitor with a car: without one it passes whatever the park
 * and plate say. The test gets the whole draft and not the field's value.
 */
const ifDriving =
  (test: (draft: Draft) => unknown): Check<Draft>[1] =>
  (_value, draft) =>
    !draft.isVehicle || !!test(draft)

/**
 * The park is tested twice for the sake of the message: the first asks for one, the second for
 * another if the chosen one has no hasPublic. With no park chosen both fail, so the order matters.
 */
export const passChecks: Check<Draft>[] = [
  ['reason', hasNoEmoji, '存在非法字符'],
  ['picUrl', (path, { isFace }) => !isFace || !!path, '请上传人脸照片'],
  ['park', ifDriving(({ park }) => park), '请选择车场'],
  ['park', ifDriving(({ park }) => park?.hasPublic), '请选择其他车场'],
  ['plate', ifDriving(({ plate }) => plate.plates.length === (plate.isNewEngle ? 8 : 7)), '请输入完整车牌号'],
]

/**
 * The earlier host's fields come first, so that the draft's own fields win over them. Picture,
 * park and plate stay in the draft when their switch is turned off, and are therefore sent only
 * while it is on. The mobile number goes out under two names.
 */
export const invitationOf = (draft: Draft, plan: VisitPlan): InvitationForm => ({
  ...draft.host,
  visitHouseId: draft.visitHouseId,
  visitorType: draft.visitorType,
  personName: draft.personName.trim(),
  mobileNo: draft.mobileNo,
  phone: draft.mobileNo,
  name: '',
  reason: draft.reason,
  ...planFields(plan),
  entourageList: draft.entourageList,
  isFace: draft.isFace ? '1' : '0',
  ...(draft.isFace && { picUrl: draft.picUrl }),
  isVehicle: draft.isVehicle ? '1' : '0',
  ...(draft.isVehicle && { parkId: draft.park?.parkId, plateNumber: draft.plate.plates }),
})
