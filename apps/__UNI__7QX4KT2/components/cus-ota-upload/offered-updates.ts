import type { FirmwareRecord } from '@home/api/firmware'

const offeredStates: unknown[] = [-2, 2]

/** The entries whose update the user may start now. */
export const offeredUpdates = (entries: FirmwareRecord[]) =>
  entries.filter(entry => offeredStates.includes(entry.state))
