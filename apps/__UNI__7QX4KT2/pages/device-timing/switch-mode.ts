import type { TimingExecuteEntry } from './mapping'

/** How switches look to have been set: 0 all at once, 1 each by itself, nothing when none is. */
export function switchMode(entries: TimingExecuteEntry[]): 0 | 1 | undefined {
  const [first] = entries
  if (!entries.some(({ checked }) => checked)) return undefined
  return entries.every(({ checked, value }) => checked && value === first!.value) ? 0 : 1
}
