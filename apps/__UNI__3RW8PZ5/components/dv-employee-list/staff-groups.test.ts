/*
 * Checks the way from a flat staff list to sorted departments, and from ticked ids to a choice.
 * All cases share `groups`, which works because searching and choosing build new groups and leave
 * these unchanged.
 */
import { expect, test } from 'vitest'
import { choiceOf, findByName, groupStaff, sortGroups } from './staff-groups'

/**
 * The fourth text has no third part, so `deptName` is undefined and this person lands in the
 * nameless group.
 */
const staff = (['1 王强 秩序部', '2 陈建国 工程部', '3 王芳 工程部', '4 临时工'] as const).map(text => {
  const [staffId, staffName, deptName] = text.split(' ') as [string, string, string?]
  return { staffId, staffName, deptName }
})
const groups = sortGroups(groupStaff(staff))

test('departments stand in the order of their letters, nameless ones last', () => {
  expect(groups.map(({ id, list }) => [id, ...list.map(({ staffId }) => staffId)])).toEqual([
    ['"工程部"', '2', '3'],
    ['"秩序部"', '1'],
    ['""', '4'],
  ])
  expect(findByName(groups, '王').map(({ list }) => list.length)).toEqual([1, 1])
})

test.each([
  [['1', '2', '3', '4'], '所有人', [true, true, true]],
  [['1', '3'], '王芳 王强', [false, true, false]],
  [[], '', [false, false, false]],
])('choosing %s', (ids, staffNames, ticks) => {
  const choice = choiceOf(groups, new Set(ids))
  // Ids come in group order, 2, 3, 1, 4 for everyone, hence the sorting; the names keep that
  // order.
  expect([choice.staffNames, choice.staffIds.toSorted(), choice.list.map(({ checked }) => checked)]).toEqual([
    staffNames,
    ids,
    ticks,
  ])
})
