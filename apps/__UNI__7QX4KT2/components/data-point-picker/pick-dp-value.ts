import { askWith } from '@platform/ask'
import type { DpValue } from '@home/store/types'
import ValueSheet from './value-sheet.vue'
import type { DpUiConfig } from './values'

/** Lets the user choose the value of an action, as he sees it; nothing when he cancels. */
export const pickDpValue = (ui: DpUiConfig) => askWith<DpValue>(ValueSheet, 'onSave', { ui })
