/*
 * Checks how answers about a scene's delivery set the loading mark of its actions: 0 waits, 1 has
 * arrived, 2 has failed.
 */
import { expect, test } from 'vitest'
import { emptySceneData } from '@home/store/main'
import type { SceneAction } from '@home/store/scene-types'
import { markRows, progressRows } from './progress-rows'

const write = (deviceId: string, dpidKey: number) =>
  ({ actionType: 'deviceWrite', deviceWriteAction: { deviceId, dpidKey } }) as SceneAction

test('an answer marks the data points that it names, in lists of any depth, and leaves the others', () => {
  const rows = progressRows({
    ...emptySceneData,
    actionList: [write('a', 1), write('a', 2), write('b', 1), write('c', 1)],
  })
  // The entry for c names no data points, so its row goes on waiting although it is among the
  // failed.
  const marked = markRows(rows, {
    addResultCode: -1,
    successList: [{ did: 'a', dpids: [[1], [[2]]], result: true }],
    failedList: [{ did: 'b', dpids: [1], result: false }, { did: 'c' }],
  })
  expect(marked.map(({ loading }) => loading)).toEqual([1, 1, 2, 0])
  // An answer without lists must not reset marks set earlier.
  expect(markRows(marked, { addResultCode: -1 })).toEqual(marked)
})
