import { expect, test } from 'vitest'
import { ledgerLines } from './ledger-lines'

const groups = [
  { name: '电梯', deviceStandBookVos: [{ deviceId: '1', deviceName: '1号客梯', sn: 'DT-1' }] },
  {
    name: '消防',
    deviceStandBookVos: [
      { deviceId: '2', deviceName: '消防主机', nodeAddress: '1栋' },
      { deviceId: '3', deviceName: '水泵' },
    ],
  },
  { name: '空组', deviceStandBookVos: [] },
]

test.each([
  ['', ['电梯', '消防', '消防主机', '水泵', '空组']],
  ['dt-', ['1号客梯']],
  [' 1栋 ', ['消防主机']],
  ['锅炉', []],
])('the search for "%s"', (searched, expected) => {
  const lines = ledgerLines(groups, new Set(['消防']), searched)
  expect(lines.map(({ group, device }) => group?.name ?? device?.deviceName)).toEqual(expected)
})
