/*
 * Checks what the page says of a firmware record in each update state, and how an answer about
 * running tasks changes the records and becomes one message to the user.
 */
import { expect, test } from 'vitest'
import { describeFirmware, firmwareTypeNames, updateResult, withProgress } from './firmware'

const record = { efirmwareType: 3, currentVersion: '1', latestVersion: '2', latestVersionDescription: 'new' }
const offer = '发现子设备固件可更新项：V2'

// State 1 keeps the title of an available update, but is neither offered nor a step, so it shows
// no description either.
test.each([
  [undefined, '当前子设备固件版本V:1', false, undefined, undefined],
  [-2, offer, true, undefined, 'new'],
  [2, offer, true, undefined, 'new'],
  [-1, offer, false, '排队中...', 'new'],
  [0, offer, false, '更新中...', 'new'],
  [1, offer, false, undefined, undefined],
])('state %s', (state, title, isOffered, step, description) => {
  const row = describeFirmware({ ...record, state }, firmwareTypeNames)
  expect({ ...row, step: row.step?.text }).toEqual({ title, isOffered, step, description })
})

test('progress reaches the records of its tasks, and the first end of this device is told', () => {
  const list = [
    { ...record, state: 0, taskExecutionRecordId: 'a' },
    { ...record, state: 0, taskExecutionRecordId: 'b' },
  ]
  // The keys are task ids. Nothing comes for b, which keeps state 0; c has no record in the list,
  // yet still gives device 8 its result.
  const answer = {
    a: { deviceId: '7', state: 2, failureReason: '设备已离线' },
    c: { deviceId: '8', state: 1 },
  }
  expect(withProgress(list, answer).map(({ state }) => state)).toEqual([2, 0])
  expect(updateResult(answer, '7')).toEqual({ title: '升级失败', desc: '设备已离线' })
  expect(updateResult(answer, '8')).toEqual({ title: '升级成功', desc: '升级成功' })
  expect(updateResult(answer, '9')).toBeUndefined()
})
