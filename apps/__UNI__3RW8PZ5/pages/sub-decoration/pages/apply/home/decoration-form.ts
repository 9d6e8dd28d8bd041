import { dayOf } from '@platform/dates'
import type { PickedFile } from '@estate/common/api/file/file'
import { storedPicture } from '@estate/components/picked-files'
import type { DecorationApplication, DecorationForm } from '@estate/common/api/decoration/decoration'
import { documentsOf, pathsOf, type Document } from '@estate/components/decoration/documents'
import { isFilled, type Check } from '@estate/components/form/checks'

export const decorationTypes = { 1: '装修公司承接', 2: '自装' }
export const conductTypes = { 1: '业主办理', 2: '代理办理' }

export const newForm = () => ({
  decorationType: '',
  conductType: '',
  startTime: '',
  endTime: '',
  content: '',
})
export type Form = ReturnType<typeof newForm>

/** What a new application takes over from an earlier one. Days that are past become today. */
export function formAgain(earlier: DecorationApplication, today: string): Form {
  const fromToday = (time?: string) => (dayOf(time) > today ? dayOf(time) : today)
  return {
    decorationType: String(earlier.decorationType ?? ''),
    conductType: String(earlier.conductType ?? ''),
    startTime: fromToday(earlier.startTime),
    endTime: fromToday(earlier.endTime),
    content: earlier.content ?? '',
  }
}

/** A document with the pictures that were picked for it. */
export interface Slot extends Document {
  pictures: PickedFile[]
}

/** The documents that the form asks for, once it is known who does the works and who applies. */
export function slotsOf(form: Form, earlier: object = {}): Slot[] {
  if (!form.decorationType || !form.conductType) return []
  return documentsOf(form).map(document => ({
    ...document,
    pictures: pathsOf(earlier, document.field).map(storedPicture),
  }))
}

export const formChecks: Check<Form & { houseId: string }>[] = [
  ['houseId', isFilled, '请选择房屋'],
  ['decorationType', isFilled, '请选择装修类型'],
  ['conductType', isFilled, '请选择办理类型'],
  ['startTime', isFilled, '请选择开始时间'],
  ['endTime', isFilled, '请选择结束时间'],
  ['endTime', (end, { startTime }) => end >= startTime, '结束时间不能早于开始时间'],
]

export const missingSlot = (slots: Slot[]) =>
  slots.find(({ isRequired, pictures }) => isRequired && !pictures.length)

/** The application as it is sent, with the documents that are uploaded whole. */
export const applicationOf = (
  form: Form & { houseId: string },
  slots: Slot[],
  earlier?: DecorationApplication,
): DecorationForm => ({
  ...form,
  startTime: `${form.startTime} 00:00:00`,
  endTime: `${form.endTime} 23:59:59`,
  decorationAuditId: earlier?.decorationAuditId,
  decorationNo: earlier?.decorationNo,
  ...Object.fromEntries(
    slots
      .filter(({ pictures }) => pictures.length && pictures.every(({ upload }) => upload))
      .map(({ field, pictures }) => [field, pictures.map(({ netWorkUrl }) => netWorkUrl).join()]),
  ),
})
