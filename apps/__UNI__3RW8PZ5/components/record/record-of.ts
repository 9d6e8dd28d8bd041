import { tryParseJson } from '@platform/json'

function decoded(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** The record that a page was given as JSON text; a host may have encoded it. */
export const recordOf = <T>(text = ''): T | undefined =>
  tryParseJson<T>(text) ?? tryParseJson<T>(decoded(text))
