/*
 * Checks which data points of a device form channels for each kind of group control, and how a
 * device's channels are put into a group. The devices are reduced to a category and their data
 * points, the two things that the selection goes by.
 */
import { expect, test } from 'vitest'
import type { GroupControlAction, GroupControlScene } from '@home/api/group-control'
import type { DataPoint, DeviceDetail } from '@home/store/types'
import { channelsOf, withChannels } from './channels'

const point = (dpid: number, property = `control_${dpid}`, more: Partial<DataPoint> = {}) =>
  ({ dpid, property, propertyAnotherName: `名称${dpid}`, ...more }) as DataPoint
const device = (categoryCode: string, dpDetailBO: DataPoint[]) =>
  ({ deviceId: 'a', deviceName: '面板', categoryCode, dpDetailBO }) as DeviceDetail

const mode = (dpid: number, value: unknown, switchDpId: number) =>
  point(dpid, `mode_${dpid}`, { value: value as number, extra: { switchDpId } })
/**
 * Only 24 qualifies: its mode is '0' and the switch exists. 25 is left out for mode 1, and the
 * mode of 20 points to 26, which is not in the list.
 */
const keys = [
  point(24, 'switch_1'),
  point(25, 'switch_2'),
  mode(18, '0', 24),
  mode(19, 1, 25),
  mode(20, 0, 26),
]

// Each inner list holds the data points of one channel. A curtain pair without any data points
// gives no channel, CT00 is limited to the first pair, and points that no channel names, such as 7
// and 8 of the light, are ignored.
test.each([
  ['switch', 'SP01', [point(1, 'switch_1'), point(7, 'countdown_1'), point(2, 'switch_2')], [[1], [2]]],
  ['switch', 'SP04', keys, [[24]]],
  [
    'curtain',
    'SP02',
    [1, 2, 4, 5].map(dpid => point(dpid)),
    [
      [1, 2],
      [4, 5],
    ],
  ],
  ['curtain', 'SP02', [1, 2].map(dpid => point(dpid)), [[1, 2]]],
  ['curtain', 'CT00', [1, 2, 4].map(dpid => point(dpid)), [[1, 2]]],
  ['light', 'SP03', [1, 2, 7, 8, 24].map(dpid => point(dpid)), [[1, 2, 24]]],
] as const)('%s channels of %s', (kind, categoryCode, points, channels) =>
  expect(
    channelsOf(device(categoryCode, [...points]), kind).map(({ points }) => points.map(({ dpid }) => dpid)),
  ).toEqual(channels),
)

// Device a had 1 and 2 and now gets 2 and 3, so a1 disappears, a2 is built afresh rather than
// kept, and b1 moves to the front.
test('the channels of a device that is chosen anew replace its old ones, at the end', () => {
  const member = (deviceId: string, dpKey: number) => ({ deviceId, dpKey }) as GroupControlAction
  const group = { groupActions: [member('a', 1), member('b', 1), member('a', 2)] } as GroupControlScene
  const panel = device('SP01', [point(2, 'switch_2'), point(3, 'switch_3')])
  const changed = withChannels(group, panel, channelsOf(panel, 'switch'), 'switch')
  expect(changed.groupActions.map(({ deviceId, dpKey }) => `${deviceId}${dpKey}`)).toEqual(['b1', 'a2', 'a3'])
  expect(changed.groupActions[1]).toMatchObject({
    desc: '名称2',
    properties: [{ dpidKey: 2, propertiesName: 'switch_2', dpidName: '名称2' }],
  })
})
