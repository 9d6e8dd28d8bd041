import { navigateToPage } from '@estate/router/router'
import { requestPermission } from '../permission'
import type { DeviceCode, ScanDemands, ScanParseType } from './device-code'

/** Has the user scan the label of a device, room or point, once the camera may be used. */
export async function scanLabel(
  parseType: ScanParseType,
  { rules = {}, desc }: ScanDemands,
  scanCode: (code: DeviceCode) => unknown,
) {
  if (!(await requestPermission('camera'))) return
  navigateToPage('c-scan-qrcode', { parseType, rules: JSON.stringify(rules), desc }, { scanCode })
}
