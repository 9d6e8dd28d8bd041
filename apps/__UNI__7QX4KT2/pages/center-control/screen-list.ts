import { tryParseJson } from '@platform/json'

/** Something that a central control screen can show, and what the screen keeps of it. */
export interface ScreenEntry {
  id: string
  name: string
  picture: string
  entry: { deviceId: string; deviceName: string } | { sceneId: string | number; sceneName: string }
  /** Leads to its page, if it has one. */
  open?(): void
}

/**
 * The entries that the screen shows, by what it keeps: a list as JSON text. A screen that was never set up shows all;
 * `showsAllIfEmpty` says the same of an empty text.
 */
export function shownEntries(entries: ScreenEntry[], kept: unknown, showsAllIfEmpty: boolean) {
  if (kept === '' && !showsAllIfEmpty) return []
  const list = tryParseJson<{ deviceId?: string; sceneId?: string }[]>(kept)
  if (!Array.isArray(list)) return entries
  const ids = new Set(list.map(entry => String(entry.deviceId ?? entry.sceneId)))
  return entries.filter(({ id }) => ids.has(id))
}

export const keptText = (entries: ScreenEntry[]) => JSON.stringify(entries.map(({ entry }) => entry))
