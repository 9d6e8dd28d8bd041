/*
 * Pins down which rows the "more" page offers for a device, which detail page it belongs to, and
 * how a link quality reads. Tables of cases drive three pure functions, so nothing is mocked.
 */
import { expect, test } from 'vitest'
import type { DeviceDetail } from '@home/store/types'
import { detailRoute, deviceRows } from './device-rows'
import { signalGrade } from './signal'

const device = (fields: Partial<DeviceDetail>) =>
  ({ deviceType: '1', categoryCode: 'SP01', ...fields }) as DeviceDetail

// The number is the link quality, and -1 takes away both signal rows. The virtual case is a
// sub-device too, so it is virtualFlag that costs it replacement, upgrade and, despite
// groupControl, the group.
test.each<[string, Partial<DeviceDetail>, number, string[]]>([
  [
    'a sub-device that can do everything',
    { multiControl: true, groupControl: true },
    120,
    ['设备信号检测', '设备信息', '设备替换', '设备升级', '多控关联', '创建群组'],
  ],
  ['a virtual one', { virtualFlag: 1, groupControl: true }, -1, ['设备信息']],
  [
    'a gateway',
    { deviceType: '0', categoryCode: 'GW00' },
    120,
    ['信号强度', '设备信息', '替换故障网关', '重新设置网络', '设备升级'],
  ],
  ['a wall screen', { deviceType: '0', categoryCode: 'GW02' }, -1, ['设备信息', '设备升级']],
  ['a camera', { deviceType: '2', categoryCode: 'IPC00', state: 'online' }, -1, ['设备信息', '智能侦测']],
])('%s offers its rows', (_name, fields, lqi, titles) => {
  expect(deviceRows(device(fields), lqi).map(({ title }) => title)).toEqual(titles)
})

// IR00 comes twice because its type decides: with type 0 it counts as a hub, otherwise it gets the
// plain page.
test.each([
  ['GW00', '0', 'getway-detail'],
  ['GW01', '0', 'concentrator-detail'],
  ['IR00', '0', 'getway-detail'],
  ['IR00', '1', 'detail'],
  ['IPC00', '2', 'ipc-detail'],
] as const)('%s of type %s belongs to %s', (categoryCode, deviceType, route) => {
  expect(detailRoute({ categoryCode, deviceType })).toBe(route)
})

// The upper bound belongs to its grade: 150 is still 中, 151 is 优. Outside 0 to 255 there is no
// text.
test.each([
  [-1, ''],
  [0, '差(0)'],
  [150, '中(150)'],
  [151, '优(151)'],
  [256, ''],
])('a link quality of %i reads "%s"', (lqi, text) => expect(signalGrade(lqi).text).toBe(text))
