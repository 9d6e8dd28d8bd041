import { askWith } from '@platform/ask'
import type { DpValue } from '@home/store/types'
import ValueSheet, { type ValueQuestion } from './value-sheet.vue'

/** Lets the user pick one of a data point's values and confirm it; nothing when he didn't. */
export const pickValue = (question: ValueQuestion) => askWith<DpValue>(ValueSheet, 'onPick', question)
