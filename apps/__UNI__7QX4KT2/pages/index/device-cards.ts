import { shallowReactive } from 'vue'
import { findProduct, type ProductCatalogueEntry } from '@home/config/catalogue'
import type { OnlineState, SpaceDeviceItem } from '@home/store/types'

/** The page that a tap on a device's card opens: its route key and query. */
export function cardTarget(
  { deviceId, deviceType, productId }: SpaceDeviceItem,
  catalogue: ProductCatalogueEntry[],
): [route: string, query: Record<string, string>] {
  if (findProduct(catalogue, productId)?.categoryCode === 'GW01') return ['concentrator-detail', { deviceId }]
  if (deviceType === '0') return ['getway-detail', { deviceId }]
  if (deviceType === 'G') return ['group-detail', { virtualGroupId: deviceId }]
  return [productId?.includes('IPC00') ? 'ipc-detail' : 'detail', { deviceId }]
}

/** Groups have no state of their own. */
export const isDevice = ({ deviceType }: SpaceDeviceItem) => ['0', '1', '2'].includes(String(deviceType))

export const stateText = (device: SpaceDeviceItem) =>
  isDevice(device) ? (device.state === 'online' ? '在线' : '离线') : ''

/** The cards of a list. A device that was shown before keeps its record, so that only what changed is drawn. */
export function updateCards(shown: SpaceDeviceItem[], list: SpaceDeviceItem[]): SpaceDeviceItem[] {
  const known = new Map(shown.map(card => [card.deviceId, card]))
  return list.map(device => Object.assign(known.get(device.deviceId) ?? shallowReactive({}), device))
}

/** Gives every card the name that its device has in the list. */
export function renameCards(cards: SpaceDeviceItem[], list: SpaceDeviceItem[]) {
  const names = new Map(list.map(({ deviceId, deviceName }) => [deviceId, deviceName]))
  for (const card of cards) card.deviceName = names.get(card.deviceId) ?? card.deviceName
}

/** Gives every device the state of the list; one that the list doesn't have is offline. */
export function applyStates(cards: SpaceDeviceItem[], states: Map<string, OnlineState>) {
  for (const card of cards.filter(isDevice)) card.state = states.get(card.deviceId) ?? 'offline'
}

/** The devices of the family after one of its rooms has told what is in it. */
export function withRoom(all: SpaceDeviceItem[], roomId: string, list: SpaceDeviceItem[]) {
  const told = new Map(list.map(device => [device.deviceId, device]))
  const stay = all.filter(device => told.has(device.deviceId) || device.roomId !== roomId)
  const known = new Set(stay.map(({ deviceId }) => deviceId))
  return [
    ...stay.map(device => told.get(device.deviceId) ?? device),
    ...list.filter(({ deviceId }) => !known.has(deviceId)),
  ]
}
