/*
 * Checks which 其他服务 entries a screen gets from its product in the default catalogue and from its
 * sub-devices; the screen's own id is always 7.
 */
import { expect, it } from 'vitest'
import { defaultCategoryCodeList } from '@home/config/catalogue'
import { screenTiles } from './screen-tiles'

const services = (productId: string, subdeviceList: object[] = []) =>
  screenTiles({ deviceId: '7', productId, subdeviceList: subdeviceList as never }, defaultCategoryCodeList)
    .其他服务

it('offers what the model and the devices of a screen have', () => {
  // Device 1 lacks the flag, and of the two flagged ones the first wins, so the expected query
  // names 2.
  const switches = [
    { deviceId: '1', categoryCode: 'SP01' },
    { deviceId: '2', categoryCode: 'SP01', virtualFlag: 1 },
    { deviceId: '3', categoryCode: 'SP01', virtualFlag: 1 },
  ]
  expect(services('0ZVGW0200004').map(({ caption }) => caption)).toEqual(['网关'])
  expect(services('0ZVGW0200104')).toEqual([])
  expect(services('unknown', switches)).toEqual([
    { caption: '开关', route: 'cc-switch', query: { deviceId: '2', pDeviceId: '7' } },
  ])
})
