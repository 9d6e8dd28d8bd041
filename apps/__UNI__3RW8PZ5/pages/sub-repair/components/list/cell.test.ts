/*
 * Checks which rows, buttons and marks a card shows for sample orders. Each case builds a small
 * order and names only the fields that matter to it.
 */
import { expect, test } from 'vitest'
import type { WorkOrder } from '@estate/common/api/work-order/work-order'
import { cellButtons, isUrgent, tagIcon } from './cell-marks'
import { cellRows } from './cell-rows'

/**
 * Status 8 is none of 1, 2 and 4, so a closed plan made here names its handler unless a case sets
 * another status.
 */
const order = (workOrderType: number, more: Partial<WorkOrder> = {}): WorkOrder => ({
  workOrderNo: 'R1',
  workOrderStatus: 8,
  workOrderType,
  ...more,
})

const people = { reporterName: '林', reporterPhone: '1', handlerName: '王', handlerPhone: '2' }

test.each<[string, WorkOrder, isList: boolean, label: string, value: unknown, phone?: string]>([
  ['a device repair on the workbench', order(2, people), false, '报事人', '林', '1'],
  ['a device repair in the list', order(2, people), true, '责任人', '王', '2'],
  ['nobody in charge', order(2, { handlerPhone: '2' }), true, '责任人', undefined],
  [
    'an open plan',
    order(3, { wyLabelStatus: 'UNPROCESSED', applicationName: '马' }),
    false,
    '计划人员',
    '马',
  ],
  ['a closed plan', order(4, { wyLabelStatus: 'CLOSED', ...people }), false, '责任人', '王'],
  [
    'a missed patrol',
    order(5, { wyLabelStatus: 'CLOSED', omitReason: '雨', closeReason: 'x' }),
    false,
    '关单原因',
    '漏巡关单',
  ],
])('rows of %s', (_name, item, isList, label, value, phone) => {
  // A label that is missing from the card makes this line throw, so the case fails here and not in
  // the comparison.
  const [, read, more] = cellRows(item, isList).find(row => row[0] === label)!
  expect([read(item), more?.phone?.(item) || undefined]).toEqual([value, phone])
})

// Key 19 has a name of its own only for patrols. Keys given as strings must find their names too,
// and three buttons or none leave the card empty.
test.each([
  [1, [3, 5], '分派 关单'],
  [5, [19], '完成巡更'],
  [1, ['19', '22'], '完工反馈 收款'],
  [1, [1, 3, 5], ''],
  [1, undefined, ''],
])('buttons of type %i with %j', (type, buttons, names) => {
  expect(
    cellButtons(order(type, { buttons }))
      .map(({ name }) => name)
      .join(' '),
  ).toBe(names)
})

test('marks fit the type and the state', () => {
  // The same tag 3 is hidden on a repair and shown on a patrol, where 0 is the hidden one.
  const tags = [order(1, { tableTag: '3' }), order(5, { tableTag: '0' }), order(5, { tableTag: '3' })]
  expect(tags.map(item => !!tagIcon(item))).toEqual([false, false, true])
  const urgent = [3, 7].map(label => order(1, { gradeSort: 2, wyLabelStatus: String(label) }))
  expect(urgent.map(isUrgent)).toEqual([true, false])
})
