/*
 * Checks groupRun and lastStatus against one fixed group, without sending anything: which data
 * points the name prefix of a run type picks, and what is passed through unchanged.
 */
import { expect, test } from 'vitest'
import type { GroupControlScene } from '@home/api/group-control'
import { groupRun, lastStatus } from './group-run'

/**
 * dpidKey counts the names from 1, so bright_value_1 of member a becomes data point 2.
 */
const member = (deviceId: string, names: string[]) => ({
  deviceId,
  deviceName: deviceId,
  categoryCode: 'SP03',
  dpKey: 1,
  properties: names.map((propertiesName, index) => ({ dpidKey: index + 1, propertiesName })),
})
const group: GroupControlScene = {
  id: '7',
  spaceId: '1',
  groupName: '灯光',
  groupType: 'light',
  groupActions: [member('a', ['switch_led_1', 'bright_value_1']), member('b', ['switch_led_1'])],
  lastStatus: 'false',
}

// The prefix of switchOpenStatus is empty and matches each name, so brightness is listed there
// too.
test.each([
  ['lightingBrightness', 40, ['a 2']],
  ['lightingOpenStatus', true, ['a 1', 'b 1']],
  ['switchOpenStatus', true, ['a 1', 'a 2', 'b 1']],
] as const)('a run of type %s writes only its data points', (type, keyValue, keys) => {
  const { deviceList, ...run } = groupRun(group, type, keyValue)
  expect(run).toEqual({ id: '7', type, keyValue })
  expect(deviceList.map(({ deviceId, keyId }) => `${deviceId} ${keyId}`)).toEqual(keys)
})

// The text 'false' is no object, so lastStatus gives {}.
test('a group that never ran has no status, though the cloud sends a text', () =>
  expect(lastStatus(group).switchOpenStatus).toBeUndefined())
