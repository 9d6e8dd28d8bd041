import { askWith } from '@platform/ask'
import WheelDialog, { type WheelQuestion } from './wheel-dialog.vue'

/**
 * Lets the user turn wheels in a dialog. Resolves to the position of the chosen row of each column, or to nothing.
 *
 *     const time = await pick({ columns: [hours, minutes], value: [7, 0], isTime: true })
 */
export const pick = (question: WheelQuestion) => askWith<number[]>(WheelDialog, 'onPick', question)
