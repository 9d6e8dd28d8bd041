import { expect, test } from 'vitest'
import { equipmentButtons } from './buttons'

test.each<[string[] | undefined, boolean, string[]]>([
  [undefined, false, []],
  [['23', '1', '12', '3'], false, ['撤回', '抢单', '拒绝', '执行']],
  // A pending application blocks everything but the activation and the finish, and has no button itself.
  [['7', '17', '20'], false, ['转单 off', '激活']],
  [['19', '9', '2'], true, ['关单 off', '完成巡检']],
  [['19', '26'], false, ['完成巡检 off', '申请协助']],
])('%j', (keys, isWorkDone, expected) => {
  const buttons = equipmentButtons(keys, () => undefined, { finishName: '完成巡检', isWorkDone })
  expect(buttons.map(({ name, disabled }) => name + (disabled ? ' off' : ''))).toEqual(expected)
})
