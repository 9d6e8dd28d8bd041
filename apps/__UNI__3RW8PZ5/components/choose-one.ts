import { ask } from './ask'
import DvBottomSingleDialog from './dv-bottom-single-dialog/dv-bottom-single-dialog.vue'

/** The row that the user chooses on a wheel, which begins at the present one; nothing if they cancel. */
export async function chooseOne<Row>(
  rows: Row[],
  present?: Row,
  showKey?: keyof Row & string,
): Promise<Row | undefined> {
  const currentIndex = present === undefined ? 0 : rows.indexOf(present)
  const index = await ask(DvBottomSingleDialog, { dataList: rows, currentIndex, showKey })
  return index === undefined ? undefined : rows[index]
}
