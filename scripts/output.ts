import { resolve } from 'node:path'

/** Where the built parts go. */
export const outputFolder = resolve(import.meta.dirname, '../dist')
