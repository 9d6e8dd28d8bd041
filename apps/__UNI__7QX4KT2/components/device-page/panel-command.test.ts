/*
 * Runs both command builders on two shared points and checks the request, the LAN form and the
 * predicted record, then the key that merges rapid changes.
 */
import { expect, it } from 'vitest'
import type { CurrentDeviceDetail, DataPoint, VirtualGroupDetail } from '../../store/types'
import { deviceCommand, groupCommand, typeKey } from './panel-command'

const points = [
  { dpid: 1, value: false, groupId: 'a' },
  { dpid: 7, value: false, groupId: 'b' },
] as DataPoint[]

// Point 1 is left out of the change and keeps false; the backlight sits outside dpDetailBO, so it
// is updated separately.
it('shows the new values before the device has taken them, also that of the backlight', () => {
  const record = {
    deviceId: '5',
    deviceDetail: { dpDetailBO: points, backlight: { dpid: 101, value: true } },
  } as CurrentDeviceDetail
  const { request, optimistic } = deviceCommand(record, { 7: true, 101: false })
  expect(request).toEqual({ deviceId: '5', dpControls: { 7: true, 101: false } })
  expect(optimistic.deviceDetail.dpDetailBO!.map(({ value }) => value)).toEqual([false, true])
  expect(optimistic.deviceDetail.backlight!.value).toBe(false)
  // The input must stay untouched: the tests share these points.
  expect(points[1]!.value).toBe(false)
})

it('names the points of a group by their own group on the home network', () => {
  const group = { deviceId: '5', virtualDeviceId: 'v5', dplist: points, deviceDetail: {} }
  const { request, lanRequest } = groupCommand(group as VirtualGroupDetail, { 7: true })
  expect(request).toEqual({ id: '5', dpControls: { 7: true } })
  // Point 7 has groupId 'b', so b replaces 7 as the key.
  expect(lanRequest).toEqual({ id: 'v5', dpControls: { b: true } })
})

it('merges a single change under its point, and one over several under all of them', () => {
  // The order follows the points, hence '1_7_'.
  expect([typeKey(points, { 7: true }), typeKey(points, { 7: true, 1: true })]).toEqual([7, '1_7_'])
})
