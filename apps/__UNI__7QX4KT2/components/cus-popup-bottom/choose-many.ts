import { askWith } from '@platform/ask'
import CheckSheet, { type CheckQuestion } from './check-sheet.vue'

/**
 * Lets the user check at least one of several options on a bottom sheet. Resolves to the mark of each option, or to
 * nothing.
 */
export const chooseMany = (question: CheckQuestion) => askWith<boolean[]>(CheckSheet, 'onConfirm', question)
