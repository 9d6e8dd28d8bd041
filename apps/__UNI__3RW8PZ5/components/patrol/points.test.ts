/*
 * Checks the rules for points of a patrol or inspection without mounting a page: which points the
 * order of the route locks, what can be done at each, the texts and figures shown, and when the
 * round can be finished. Most cases are tables of points built by `point`, run against the real
 * `patrol` and `inspect` kinds. The last table goes through `roundButtons`, to show that the
 * finish button follows the points and not the other buttons.
 */
import { describe, expect, test } from 'vitest'
import type { PatrolPoint } from '@estate/common/api/patrol/route'
import { roundButtons } from './buttons'
import { inspect, patrol } from './kinds'
import { actionsAt, canFinish, countsOf, entryName, lockedPoints, stateOf } from './points'

/**
 * Sign types, and statuses below, mix strings and numbers on purpose: the rules must convert with
 * `Number` before they compare.
 */
const [code, device, free] = ['1', 2, '3']
const [open, done, skipped] = [0, '1', 2]

const point = (signType: number | string, status: number | string, resultType = 1): PatrolPoint => ({
  pointId: 'P',
  pointName: '岗亭',
  signType,
  status,
  resultType,
})

// One letter per point, L for locked and O for open. In the first row the second point follows an
// open point that needs a sign-in, so it is locked; the third follows a free one, which holds
// nobody up in a patrol. In the third row the same free point does hold up an inspection.
test.each([
  [
    'a patrol goes on past a free point',
    patrol,
    [point(code, open), point(free, open), point(device, open)],
    'OLO',
  ],
  ['a patrol waits for a sign-in', patrol, [point(code, done), point(code, open), point(code, open)], 'OOL'],
  [
    'an inspection waits for free points',
    inspect,
    [point(code, done), point(free, open), point(device, open)],
    'OOL',
  ],
  [
    'a skipped point stays locked and frees the next',
    inspect,
    [point(code, skipped), point(code, open)],
    'LO',
  ],
  ['a free first point locks once it is done', inspect, [point(free, done), point(code, done)], 'LO'],
])('in order: %s', (_name, kind, pointList, expected) => {
  const text = (orderedLine?: string) =>
    lockedPoints({ pointList, orderedLine }, kind)
      .map(isLocked => (isLocked ? 'L' : 'O'))
      .join('')
  expect(text('1')).toBe(expected)
  // Without `orderedLine` the route has no order, so the same points are all unlocked, even a
  // skipped one.
  expect(text()).toBe('O'.repeat(pointList.length))
})

describe('actions at a point', () => {
  const mine = { isMine: true, isEvidenceAsked: false }
  // Skipping is offered only in an inspection, at an open point that needs a sign-in. A point in
  // order can be worked at again only when evidence is asked, while a skipped one in an inspection
  // stays closed even then.
  test.each([
    ['an open point', patrol, point(code, open), mine, ['work']],
    ['an open point of an inspection', inspect, point(code, open), mine, ['skip', 'work']],
    ['a free one, which nobody skips', inspect, point(free, open), mine, ['work']],
    ["somebody else's inspection", inspect, point(code, open), { ...mine, isMine: false }, []],
    ['a point in order', patrol, point(code, done), mine, []],
    [
      'a point in order with evidence',
      inspect,
      point(code, done),
      { ...mine, isEvidenceAsked: true },
      ['work'],
    ],
    ['a problem', inspect, point(code, done, 2), mine, ['work']],
    ['a skipped point', inspect, point(code, skipped), { ...mine, isEvidenceAsked: true }, []],
  ])('%s', (_name, kind, place, surroundings, expected) => {
    expect(actionsAt(kind, { taskStatus: '5' }, place, surroundings)).toEqual(expected)
    // Any task status but 5 leaves no action, whatever the point would allow.
    expect(actionsAt(kind, { taskStatus: 4 }, place, surroundings)).toEqual([])
  })
})

// A finished point offers a further problem whatever its sign type. The skipped one still gets the
// text of its sign type, as `entryName` looks only for done and free points.
test.each([
  [point(code, open), '扫码签到', '未签到'],
  [point(device, open), '设备签到', '未签到'],
  [point(free, open), '巡检', '无需签到'],
  [point(code, done), '追加问题', '点位合格'],
  [point(code, done, 2), '追加问题', '点位异常'],
  [point(code, skipped), '扫码签到', '已跳过'],
])('the texts of a point (%#)', (place, button, state) => {
  expect([entryName(place, inspect), stateOf(place)?.text]).toEqual([button, state])
})

test('the figures tell what is left, and of a finished round what was looked at', () => {
  const counts = { pointAbnormalCount: 0, patrolPointCount: 0, checkItemCount: 0, notPassItemCount: 0 }
  const order = { workOrderNo: 'R1', workOrderType: 4, taskStatus: 5 }
  const task = { ...order, ...counts, pointCount: 3, inspectPointCount: 2 }
  const figures = (more: object) => countsOf({ ...task, ...more }, inspect).map(({ name }) => name)
  // 3 points less the 2 inspected leave 1. `patrolPointCount` is 0, so reading the wrong kind's
  // count would give 3.
  expect(countsOf(task, inspect)[1]).toEqual({ name: '剩余点位', value: 1 })
  expect(figures({ taskStatus: '99' })).toEqual(['应检点位', '异常点位', '应检项', '异常项'])
  // `patrolLabel` turns the figures into a summary for patrols only; an inspection goes by status
  // 99 and keeps its three figures.
  expect(figures({ patrolLabel: '2' })).toHaveLength(3)
})

// An empty list has no open point either, so `canFinish` needs its own check of the length. A
// skipped point counts as behind.
test.each([
  [undefined, false],
  [[], false],
  [[point(code, done), point(code, skipped)], true],
  [[point(code, done), point(code, open)], false],
])('a round is finished when no point is open (%#)', (pointList, expected) => {
  expect(canFinish({ pointList })).toBe(expected)
})

// The first two buttons are off in both rows. Only the finish changes, because `roundButtons`
// replaces its `disabled` with whether a point is still open.
test.each([
  [open, ['转单 off', '转单申请中 off', '完成巡更 off']],
  [done, ['转单 off', '转单申请中 off', '完成巡更']],
])('a pending application blocks all but the finish (%#)', (status, expected) => {
  const buttons = roundButtons(
    { buttons: [24, 7, 19], pointList: [point(code, status)] },
    patrol,
    () => () => {},
  )
  expect(buttons.map(({ name, disabled }) => name + (disabled ? ' off' : ''))).toEqual(expected)
})
