import type { DeviceLedgerGroup, DeviceLedgerItem } from '@estate/common/api/equipment/ledger'

/** A line of the list of devices: the heading of a group, or a device. */
export type LedgerLine =
  | { group: DeviceLedgerGroup; isOpen: boolean; device?: undefined }
  | { device: DeviceLedgerItem; group?: undefined }

/** The groups with the devices of those that are open; or, while a search is on, the devices that it finds. */
export function ledgerLines(groups: DeviceLedgerGroup[], open: Set<string>, searched: string): LedgerLine[] {
  const wanted = searched.trim().toLowerCase()
  const isFound = ({ deviceName, sn, nodeAddress }: DeviceLedgerItem) =>
    [deviceName, sn, nodeAddress].some(text => text?.toLowerCase().includes(wanted))
  return groups.flatMap((group): LedgerLine[] => {
    const { deviceStandBookVos: devices } = group
    if (wanted) return devices.filter(isFound).map(device => ({ device }))
    const isOpen = open.has(group.name)
    return [{ group, isOpen }, ...(isOpen ? devices.map(device => ({ device })) : [])]
  })
}
