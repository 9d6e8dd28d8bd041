/*
 * Tests what a payment reminder offers and shows: the steps by status and side, the name of its
 * house, and the sums of its months.
 */
import { expect, test } from 'vitest'
import type { UrgedTask } from '@estate/common/api/bill/urged'
import { billMonths } from './bill-months'
import { cardSteps, urgedHouse } from './urged'

const task: UrgedTask = { houseId: '1', status: '0', personId: '2' }

test.each([
  ['9', 'all', '呼叫 终止 分配'],
  ['0', 'all', '呼叫 终止 重新分配'],
  ['9', 'own', '呼叫'],
  ['0', 'own', '呼叫 催缴反馈'],
  ['1', 'all', ''],
  ['2', 'own', ''],
] as const)('a reminder with status %s among %s offers "%s"', (status, side, names) => {
  // Joining the names checks their order too, and no steps give ''.
  expect(
    cardSteps({ ...task, status }, side)
      .map(({ name }) => name)
      .join(' '),
  ).toBe(names)
})

test('a house without a unit leaves no gap', () => {
  expect(urgedHouse({ ...task, buildingName: '1栋', houseName: '1201' })).toBe('1栋1201房')
  // With no part of the name known, the ending 房 must not stand alone.
  expect(urgedHouse(task)).toBe('')
})

test('a month counts the first bill of each fee', () => {
  // 120 and 35.5 make 155.5: the second bill of 9 is passed over, and a fee without bills adds no
  // row.
  const mapList = {
    '2024-05': {
      物业费: [{ feeName: '物业费', payAbleAmount: 120 }, { payAbleAmount: 9 }],
      水费: [{ feeName: '水费', payAbleAmount: 35.5 }],
      电费: undefined,
    },
  }
  expect(billMonths({ mapList })).toMatchObject([{ title: '2024-05账单', total: 155.5, rows: { length: 2 } }])
})
