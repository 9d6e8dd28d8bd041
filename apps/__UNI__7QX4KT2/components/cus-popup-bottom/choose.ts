import { askWith } from '@platform/ask'
import ChoiceSheet, { type Choice } from './choice-sheet.vue'

/**
 * Lets the user choose one of a few options on a bottom sheet. Resolves to its position, or to nothing.
 *
 *     const state = await choose({ title: '通电状态', options: [{ title: '断电' }, { title: '通电' }] })
 *     if (state !== undefined) save(state)
 */
export const choose = (choice: Choice) => askWith<number>(ChoiceSheet, 'onChoose', choice)
