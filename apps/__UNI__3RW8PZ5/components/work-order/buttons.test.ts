/*
 * Checks how the keys offered by the server become buttons: their order, their names and which are
 * disabled. A leading "-" in the expected text marks a disabled button.
 */
import { expect, test } from 'vitest'
import { buildWorkOrderButtons, workOrderButtonTable, type WorkOrderButtonOverride } from './buttons'

// Pictures are sorted by path in descending order, so transfer comes before close although the
// server offers 5 before 7. Buttons without a picture keep the server's order.
test.each([
  ['pictures first, then the order of the server', [19, 7, 3], '转单 派单 完工反馈'],
  ['two without a picture', [2, 12, 6, 19], '催办 撤回 接收 完工反馈'],
  ['a suspended order can only be activated', [5, 7, 16], '-转单 -关单 激活'],
  ['a pending application blocks everything', ['24', '5'], '-关单 -转单申请中'],
  ['an unknown action has no name', [99], ''],
  ['no action', undefined, ''],
])('buttons: %s', (_name, keys, expected) => {
  const buttons = buildWorkOrderButtons(keys, () => undefined)
  expect(buttons.map(({ name, disabled }) => (disabled ? '-' : '') + name).join(' ')).toBe(expected)
})

test('a name of one feature is not seen by another', () => {
  const nameOf = (names?: WorkOrderButtonOverride) =>
    buildWorkOrderButtons([19], () => undefined, names)[0]!.name
  // The second call and the table itself show that the override was not written into the shared
  // table.
  expect([nameOf({ 19: '完成巡更' }), nameOf(), workOrderButtonTable[19]![0]]).toEqual([
    '完成巡更',
    '完工反馈',
    '完工反馈',
  ])
})
