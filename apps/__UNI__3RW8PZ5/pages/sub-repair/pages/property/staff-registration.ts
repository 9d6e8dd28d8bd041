/*
 * Holds the staff form for two kinds of repair, the checks it has to pass and the records made
 * from it. House and area repairs go through repairChecks and repairRecord, device repairs through
 * deviceChecks and deviceRecord. The form may keep input that no longer applies after a switch;
 * the record functions leave it out, and the conditional checks let it pass.
 */
import type { PickedFile } from '@estate/common/api/file/file'
import type { UrgencyGrade } from '@estate/common/api/work-order/registration'
import { WorkOrderType, type PositionNode } from '@estate/common/api/work-order/work-order'
import { requestTime } from '@estate/components/dv-month-time-dialog/request-time'
import { hasNoEmoji, isFilled, isMobileNumber, type Check } from '@estate/components/form/checks'
import { pathTo } from '@estate/components/tree-dialog/tree'
import { noPlace, placeOf, type PlaceForm } from '@estate/pages/sub-repair/components/registration/place'

/** What staff fill in for a repair of a house or area, and for one of a device. */
export interface StaffForm extends PlaceForm {
  /** Code of the order's type. */
  type: string
  serviceId: string
  content: string
  pictures: PickedFile[]

  /**
   * Only the name and number are checked, so personId may stay empty for somebody who isn't
   * registered.
   */
  reporter: { personName: string; telephone: string; personId: string }
  /** As it is shown. */
  appointment: string
  /**
   * An empty id means that nobody is chosen; the record then has an empty handler list, not a list
   * with an empty id.
   */
  handler: { id: string; name: string }
  grade?: UrgencyGrade
  isRepeated: boolean
  linkedNo: string

  facilityName: string
  deviceSn: string
  detailedLocation: string
}

/**
 * Also serves as the reporter of area repairs, so it must not be changed; a new form gets a copy.
 */
export const nobody = { personName: '', telephone: '', personId: '' }

/**
 * A function, so that forms don't share their pictures, reporter or handler. Both places begin as
 * the same noPlace object and must be replaced whole, not edited.
 */
export const newStaffForm = (): StaffForm => ({
  type: '',
  serviceId: '',
  content: '',
  pictures: [],
  isHouse: false,
  house: noPlace,
  area: noPlace,
  reporter: { ...nobody },
  appointment: '',
  handler: { id: '', name: '' },
  isRepeated: false,
  linkedNo: '',
  facilityName: '',
  deviceSn: '',
  detailedLocation: '',
})

export const isDevice = ({ type }: Pick<StaffForm, 'type'>) => type === WorkOrderType.DEVICEREPAIRS_TYPE

const common = ({ type, serviceId, content }: StaffForm) => ({
  workOrderOriginator: '1',
  workOrderType: type,
  serviceId,
  content,
})

/** What the service takes; the pictures come last. */
export function repairRecord(form: StaffForm, now = new Date()) {
  const place = placeOf(form)
  // A reporter entered before the switch to an area stays in the form but isn't sent.
  const { personName, telephone, personId } = form.isHouse ? form.reporter : nobody
  return {
    ...common(form),
    regionType: form.isHouse ? 0 : 1,
    regionId: place.id,
    regionFullName: place.name,
    reporterName: personName,
    reporterPhone: telephone,
    reporterId: personId,
    appointmentTime: requestTime(form.appointment, now),
    handlerList: form.handler.id ? [form.handler.id] : [],
    gradeSort: form.grade?.gradeSort,
    workOrderLink: form.isRepeated ? form.linkedNo : '',
  }
}

/**
 * Always uses the area, whatever isHouse says. The region type is that of the last node on the
 * path to it: an area a1 of type 3 below the root gives 3, an area missing from the tree gives
 * undefined.
 */
export const deviceRecord = (form: StaffForm, tree: PositionNode[]) => ({
  ...common(form),
  regionId: form.area.id,
  regionFullName: form.area.name,
  regionType: pathTo(tree, form.area.id)?.at(-1)?.type,
  detailedLocation: form.detailedLocation,
  facilityName: form.facilityName,
  deviceSn: form.deviceSn,
  gradeSort: 1,
})

type FormCheck = Check<StaffForm>
const emoji: FormCheck = ['content', hasNoEmoji, '存在非法字符']

/**
 * The place depends on several fields, so its check ignores the value of its key and reads the
 * whole form. Conditional checks pass as soon as their condition is off: an area needs no
 * reporter, a first report no linked number.
 */
export const repairChecks: FormCheck[] = [
  ['type', isFilled, '请完善工单类型后再提交'],
  ['type', (_, form) => isFilled(placeOf(form).id), '请完善报事位置后再提交'],
  ['reporter', ({ personName }, { isHouse }) => !isHouse || isFilled(personName), '请完善报事人后再提交'],
  [
    'reporter',
    ({ telephone }, { isHouse }) => !isHouse || isMobileNumber(telephone),
    '请完善联系电话后再提交',
  ],
  ['serviceId', isFilled, '请完善报修类型后再提交'],
  ['appointment', isFilled, '请完善预约时间后再提交'],
  ['content', isFilled, '请完善报修描述后再提交'],
  emoji,
  ['linkedNo', (number, { isRepeated }) => !isRepeated || isFilled(number), '请完善关联工单号后再提交'],
]

export const deviceChecks: FormCheck[] = [
  ['facilityName', isFilled, '设备设施名称不能为空'],
  ['area', ({ id }) => isFilled(id), '设备设施位置不能为空'],
  ['serviceId', isFilled, '报事类型不能为空'],
  ['content', isFilled, '报事描述不能为空'],
  emoji,
  ['pictures', isFilled, '请上传图片！'],
]
