/** What a device reports of the firmware of one of its parts. */
export interface FirmwareEntry {
  state: number
  efirmwareType?: number
  latestVersionDescription?: string
}

const offeredStates = [-2, 2]

/** The entries whose update the user may start now. */
export const offeredUpdates = <T extends FirmwareEntry>(entries: T[]) =>
  entries.filter(entry => offeredStates.includes(entry.state))
