import { parse, stringify } from 'lossless-json'

/** The text of a record with other values in some fields. All others stand as they did: `null`, and every digit. */
export const changeJson = (text: string, changes: object) =>
  stringify({ ...(parse(text) as object), ...changes })!
