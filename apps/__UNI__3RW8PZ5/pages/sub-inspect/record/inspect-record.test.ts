import { expect, test } from 'vitest'
import type { InspectRecord } from '@estate/common/api/patrol/records'
import { pageOf, recordRows, recordStamp } from './inspect-record'

const record = (more: Partial<InspectRecord>): InspectRecord => ({
  workOrderNo: 'R1',
  inspectType: 1,
  ...more,
})

test.each([
  [{ tableTag: 1, inspectLabel: 10 }, 'timeout_complete_bg_red'],
  [{ tableTag: '', inspectLabel: '10' }, 'finish_gray'],
  [{ inspectLabel: 4 }, 'doing'],
  [{ inspectLabel: 5 }, undefined],
  [{}, undefined],
])('the stamp of %o', (more, name) => {
  const stamp = recordStamp(record(more))
  expect(name ? stamp?.includes(name) : stamp === undefined).toBe(true)
})

test.each([
  [4, '计划开始时间', 'planned'],
  ['5', '巡检开始时间', 'actual'],
])('times at the status %s', (taskStatus, label, time) => {
  const row = record({ taskStatus, taskBeginTime: 'planned', actualBeginTime: 'actual', creator: '李' })
  const [person, begin] = recordRows(row)
  expect([person![1](row), begin![0], begin![1](row)]).toEqual(['李', label, time])
})

test('an inspection from the desk leads to its project', () => {
  expect(pageOf(record({ inspectType: '2', projectId: '7', businessId: 'b' }))).toEqual([
    'p-remote-inspection-detail',
    { projectId: '7', businessId: 'b' },
  ])
  expect(pageOf(record({ inspectType: 3 }))).toBeUndefined()
})
