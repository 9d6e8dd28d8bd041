import { findProduct, type ProductCatalogueEntry } from '@home/config/catalogue'
import type { CurrentDeviceDetail } from '@home/store/types'

/** An entry of a central control screen: its caption, the route key of its page, and the page's query. */
interface Tile {
  caption: string
  route: string
  query: Record<string, string>
}

/** The entries that every screen has, and those that depend on its model and its devices. */
export function screenTiles(
  { deviceId = '', productId, subdeviceList = [] }: Partial<CurrentDeviceDetail>,
  catalogue: ProductCatalogueEntry[],
): Record<'功能配置' | '其他服务', Tile[]> {
  const model = findProduct(catalogue, productId)?.extendedField
  const builtInSwitch = subdeviceList.find(device => device.categoryCode === 'SP01' && device.virtualFlag)
  const tile = (caption: string, route: string, query: Tile['query'] = { deviceId }): Tile => ({
    caption,
    route,
    query,
  })
  return {
    功能配置: [tile('场景', 'cc-scene'), tile('设备', 'cc-device')],
    其他服务: [
      ...(model?.hasGetaway ? [tile('网关', 'cc-gateway')] : []),
      ...(builtInSwitch?.deviceId
        ? [tile('开关', 'cc-switch', { deviceId: builtInSwitch.deviceId, pDeviceId: deviceId })]
        : []),
      ...(model?.hasTemperatureController ? [tile('温控器', 'cc-control', { pDeviceId: deviceId })] : []),
    ],
  }
}
