/*
 * Holds what an owner fills in to report a repair, and turns it into the record for the service.
 * newOwnerForm gives the empty form, ownerRecord converts the filled one, and ownerChecks test the
 * record, not the form.
 */
import type { PickedFile } from '@estate/common/api/file/file'
import type { RepairSubType, RepairType } from '@estate/common/api/work-order/registration'
import { WorkOrderType } from '@estate/common/api/work-order/work-order'
import { requestTime } from '@estate/components/dv-month-time-dialog/request-time'
import { hasNoEmoji, isFilled, type Check } from '@estate/components/form/checks'
import { minuteOf } from '@platform/dates'
import { noPlace, placeOf, type PlaceForm } from '@estate/pages/sub-repair/components/registration/place'

export interface OwnerForm extends PlaceForm {
  type?: RepairType
  /** Only some types have them. */
  subType?: RepairSubType
  /** As it is shown. */
  appointment: string
  content: string
  pictures: PickedFile[]
}

/**
 * Both places start as the same shared noPlace object, so a choice has to replace the place and
 * not write into it.
 */
export const newOwnerForm = (): OwnerForm => ({
  isHouse: true,
  house: noPlace,
  area: noPlace,
  appointment: '',
  content: '',
  pictures: [],
})

/**
 * A chosen subtype wins over its type. With neither the id is undefined.
 */
export const serviceIdOf = ({ type, subType }: OwnerForm) => subType?.serviceSubId ?? type?.serviceId

/** What the service takes; the pictures come last. */
export function ownerRecord(form: OwnerForm, now = new Date()) {
  // Only the place being shown is reported: with isHouse set, regionType is 2 and the id is the
  // house's, even if an area was chosen before.
  const place = placeOf(form)
  return {
    regionType: form.isHouse ? 2 : 1,
    regionId: place.id,
    regionFullName: place.name,
    serviceId: serviceIdOf(form),
    appointmentTime: requestTime(form.appointment, now),
    content: form.content,
    gradeSort: '1',
    workOrderOriginator: '0',
    workOrderType: WorkOrderType.REPAIRS_TYPE,
    reporterId: '1',
  }
}
type OwnerRecord = ReturnType<typeof ownerRecord>

/** The minute that runs is early enough. */
const isNotPast = (time: string) => !time || time.slice(0, 16) >= minuteOf(Date.now())

/**
 * An empty time passes the first check, so that it gets the message about a missing time further
 * down and not the one about the past.
 */
export const ownerChecks: Check<OwnerRecord>[] = [
  ['appointmentTime', isNotPast, '预约时间不能比当前时间早'],
  ['regionId', isFilled, '请完善报修位置后再提交'],
  ['serviceId', isFilled, '请完善报修类型后再提交'],
  ['appointmentTime', isFilled, '请完善预约时间后再提交'],
  ['content', hasNoEmoji, '存在非法字符'],
]
