/*
 * Holds the form of an item release from its start to its request. It begins empty or with what a
 * refused release said, is tested by the checks, and is then turned into the fields that the
 * request takes. The plate and the pictures have another shape in the form than in the request, so
 * formAgain and releaseOf have to stay each other's counterpart.
 */
import type { ItemRelease, ReleaseForm } from '@estate/common/api/release/release'
import type { PickedFile } from '@estate/common/api/file/file'
import { storedPicture } from '@estate/components/picked-files'
import { isFilled, isMobileNumber, type Check } from '@estate/components/form/checks'
import { releasePictures } from '@estate/components/release/release-rows'
import { dayOf } from '@platform/dates'

/**
 * Milliseconds of 24 hours.
 */
const day = 86_400_000

/** Goods can pass the gate today and on the next two days. */
export const releaseDays = (now = Date.now()) => [0, 1, 2].map(days => dayOf(now + days * day))

/**
 * The form's type is derived from this result, so a field added here also belongs to Form. Without
 * days the opening day is empty text.
 */
export const newForm = (contactPhone: string, [today = '']: string[]) => ({
  houseName: '',
  contactPhone,
  openTime: today,
  openType: '1',
  itemType: '',
  itemDesc: '',
  plate: { plates: '', isNewEngle: false },
  pictures: [] as PickedFile[],
})

export type Form = ReturnType<typeof newForm>

/** What a new application takes over from a refused one. */
export function formAgain(release: ItemRelease, days: string[]): Partial<Form> {
  // Only the fields that may be missing get a default, as the form works with text and not with
  // undefined.
  const { contactPhone = '', openTime, openType, itemType, itemDesc = '', plateNumber = '' } = release
  return {
    contactPhone,
    openTime: days.includes(openTime) ? openTime : days[0]!,
    openType,
    itemType,
    itemDesc,
    plate: { plates: plateNumber, isNewEngle: plateNumber.length === 8 },
    pictures: releasePictures(release).map(storedPicture),
  }
}

/** The province and city are there from the start, and make no plate yet. */
const hasPlate = ({ plates }: Form['plate']) => plates.length > 2

/**
 * A plate of up to two characters passes as none. A longer one needs exactly 7 characters, or 8
 * for new energy, so "闽D12345" passes only while isNewEngle is off.
 */
export const releaseChecks: Check<Form>[] = [
  ['houseName', isFilled, '请选择房屋'],
  ['contactPhone', isMobileNumber, '请输入联系电话'],
  ['itemType', isFilled, '请选择放行物品类型'],
  [
    'plate',
    (plate: Form['plate']) => !hasPlate(plate) || plate.plates.length === (plate.isNewEngle ? 8 : 7),
    '请输入完整车牌号',
  ],
]

export function releaseOf({ plate, pictures, ...fields }: Form): ReleaseForm {
  // With fewer than three pictures the remaining names are undefined.
  const [picUrl1, picUrl2, picUrl3] = pictures.map(({ netWorkUrl }) => netWorkUrl)
  // Without a plate the spread adds nothing, so plateNumber is absent and the prefilled "闽D" isn't
  // sent as one.
  return { ...fields, ...(hasPlate(plate) && { plateNumber: plate.plates }), picUrl1, picUrl2, picUrl3 }
}
