import type { DeviceQrType } from '@estate/common/api/work-order/work-order'

/** What a code is scanned for, and the labels that serve for it. */
export type ScanParseType = 'DEVICE_WORK' | 'INSPECTION' | 'MAINTAIN'
const accepted = new Map<string, DeviceQrType[]>([
  ['DEVICE_WORK', ['DEVICE_INFO', 'FACILITY_SPACE']],
  ['INSPECTION', ['DEVICE_INFO', 'FACILITY_SPACE', 'INSPECTION_POINT']],
  ['MAINTAIN', ['DEVICE_INFO']],
] satisfies [ScanParseType, DeviceQrType[]][])

export interface DeviceCode {
  id: string
  type: string
}

export interface ScanDemands {
  /** Values that the code must carry; then its type may be any. */
  rules?: Partial<Record<keyof DeviceCode, unknown>>
  /** Message for a code that is refused. */
  desc?: string
}

/** A label may be a link, whose first name stands behind its "?"; an exact name counts before a similar one. */
function fieldOf(pieces: string[], name: string): string | undefined {
  const exact = pieces
    .map(piece => piece.slice(piece.lastIndexOf('?') + 1))
    .findLast(piece => piece.split('=')[0] === name)
  return (exact ?? pieces.findLast(piece => piece.includes(name)))?.split('=')[1]
}

/** Reads a label such as "id=1024&type=DEVICE_INFO"; nothing if it isn't what is looked for. */
export function acceptedCode(
  text: string,
  purpose: string,
  { rules = {} }: ScanDemands = {},
): DeviceCode | undefined {
  const pieces = text.split('&')
  const [id, type] = [fieldOf(pieces, 'id'), fieldOf(pieces, 'type')]
  if (!id || !type) return undefined
  const code: DeviceCode = { id, type }
  const demands = Object.entries(rules)
  const isAccepted = demands.length
    ? demands.every(([name, value]) => code[name as keyof DeviceCode] === String(value))
    : accepted.get(purpose)?.includes(type as DeviceQrType)
  return isAccepted ? code : undefined
}

export const refusal = (purpose: string, { desc }: ScanDemands = {}) =>
  accepted.has(purpose) ? desc || '二维码不正确，请核对是否是设备/设施的二维码！' : '二维码不正确'
