/*
 * Holds the rows and sections of a complaint that the owner's and the staff's pages share, and
 * turns picked pictures into the fields of a request. The rows are read by the shared record
 * pages, each as a label, a function of the complaint and options. Rows about the handler and the
 * completion depend on the status: their functions give false before it is reached and a dash when
 * it is reached but the value is missing.
 */
import { minuteOf } from '@platform/dates'
import type { PickedFile } from '@estate/common/api/file/file'
import { uploadPendingFiles } from '@estate/components/picked-files'
import type { Complaint } from '@estate/common/api/complaint/complaint'
import { ComplainType } from '@estate/common/dictionaries'
import type { Row } from '@estate/components/record/rows'
import { houseText } from '@estate/utils/text'
import { hasHandler, isDone, present } from '../handling-status'

type ComplaintRow = Row<Complaint>

/**
 * The code is looked up in the dictionary, so the row shows its wording and not the number.
 */
export const complaintType: ComplaintRow = ['投诉类型', ({ complaintType }) => ComplainType[complaintType]]

/** Of the cards in every list. */
export const complaintRows: ComplaintRow[] = [
  complaintType,
  ['房屋位置', houseText],
  ['投诉内容', ({ content }) => content, { lines: 1 }],
]

/** What both sides read in a single complaint. */
export const detailRows: ComplaintRow[] = [
  ['房屋位置', ({ currentHouseName }) => currentHouseName],
  ['投诉时间', ({ createTime }) => minuteOf(createTime)],
  ['处理人', complaint => hasHandler(complaint) && (complaint.handlerName || '-'), { isOptional: true }],
  ['完成时间', complaint => isDone(complaint) && (minuteOf(complaint.doneTime) || '-'), { isOptional: true }],
]

/**
 * The three picture fields become one list, without those that are not set.
 */
export const contentRow: ComplaintRow = [
  '投诉内容',
  ({ content }) => content,
  { pictures: ({ picPath1, picPath2, picPath3 }) => present(picPath1, picPath2, picPath3) },
]

/**
 * Both sides show the same reply under a title of their own, and only for a complaint with status
 * 2.
 */
export const replySection = (title: string) => ({
  title,
  isShown: isDone,
  rows: [
    [
      '说明',
      ({ replyContent }) => replyContent,
      {
        // These are the pictures of the finished work, apart from those that came with the
        // complaint.
        pictures: ({ donePicPath, donePicPath2, donePicPath3 }) =>
          present(donePicPath, donePicPath2, donePicPath3),
      },
    ],
  ] as ComplaintRow[],
})

/** The stored pictures under the names of their fields; none if one could not be sent, which the user is told. */
export async function picturesAs<Field extends string>(
  fields: Field[],
  pictures: PickedFile[],
): Promise<Partial<Record<Field, string>>> {
  // Awaited before the addresses are read. An empty object tells the caller that there is nothing
  // to store.
  if (!(await uploadPendingFiles(pictures))) return {}
  // Paired by position: two pictures with the fields picPath1, picPath2 and picPath3 fill the
  // first two and leave the third out. There must be at least as many fields as pictures, or the
  // surplus would land under the key "undefined".
  return Object.fromEntries(pictures.map(({ netWorkUrl }, index) => [fields[index], netWorkUrl])) as Partial<
    Record<Field, string>
  >
}
