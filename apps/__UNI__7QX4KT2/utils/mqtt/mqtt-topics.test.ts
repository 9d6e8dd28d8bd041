/*
 * Pins the exact list that familyTopics builds for one household, order included, with one device
 * for each case of deviceType.
 */
import { expect, test } from 'vitest'
import type { DeviceType } from '@home/store/types'
import { familyTopics } from './mqtt-topics'

test('the topics of a family, in their order', () => {
  // Types '1' and 'G' add no topics of their own, and the numeric 2 must count like '2'.
  const devices = [
    { deviceId: 'gateway', deviceType: '0' },
    { deviceId: 'child', deviceType: '1' },
    { deviceId: 'group', deviceType: 'G' },
    { deviceId: 'lock', deviceType: 2 as unknown as DeviceType },
  ] as { deviceId: string; deviceType: DeviceType }[]
  // Only the current family, s1, gets a list topic, while both families get a doorbell topic.
  const household = { userId: 'u', spaceId: 's1', families: [{ spaceId: 's1' }, { spaceId: 's2' }] }
  expect(familyTopics(devices, household)).toEqual([
    '/smart-home-event/app/lock/online',
    '/smart-home-event/app/lock/offline',
    '/smart-home-event/app/gateway/online',
    '/smart-home-event/app/gateway/offline',
    '/smart-home-event/app/gateway/child/+/online',
    '/smart-home-event/app/gateway/child/+/offline',
    '/smart-home-space/u/unshare/space',
    '/smart-home-space/u/transfer/space',
    '/smart-home-device/s1/device/list/change',
    '/smart-home-device/s1/device/doordell/call',
    '/smart-home-device/s2/device/doordell/call',
  ])
})
