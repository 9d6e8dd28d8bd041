/*
 * Checks how a choice of scenes is worked into a list of actions, which scenes a list runs, and
 * how a delay is split and worded.
 */
import { expect, test } from 'vitest'
import type { SceneAction, SceneRecord } from '@home/store/scene-types'
import { delayOf, delayText, scenesRunBy, withRunScenes } from './scene-actions'

const scene = (id: string) => ({ id, name: id, backgroundUrl: '' }) as SceneRecord
/**
 * The three objects are shared by all cases because withRunScenes compares scenes by identity; an
 * equal copy among the chosen would count as not chosen.
 */
const [a, b, c] = ['A', 'B', 'C'].map(scene) as [SceneRecord, SceneRecord, SceneRecord]

const run = (sceneId: string) =>
  ({ actionType: 'sceneExecute', notifySceneExecuteAction: { sceneId } }) as SceneAction
const wait = { actionType: 'delay', delayAction: { delaySeconds: 1 } } as SceneAction

const short = (actions: SceneAction[]) =>
  actions.map(action =>
    action.actionType === 'sceneExecute' ? action.notifySceneExecuteAction.sceneId : action.actionType,
  )

// Only offered scenes can be rejected. In the first case that is A, so both its actions go, the
// delay and B stay in order, and C is appended.
test.each([
  [
    'unchosen scenes go, new ones come last',
    [run('A'), wait, run('B'), run('A')],
    [b, c],
    ['delay', 'B', 'C'],
  ],
  ['what stays keeps its place, twice too', [run('A'), wait, run('A')], [a], ['A', 'delay', 'A']],
  ['a scene that is not offered stays', [run('gone')], [], ['gone']],
])('%s', (_, actions, chosen, result) =>
  expect(short(withRunScenes(actions, [a, b, c], chosen))).toEqual(result),
)

test('the scenes that actions run', () => expect(scenesRunBy([run('B'), wait], [a, b])).toEqual([b]))

// 7530 seconds are 2 hours, 125 % 60 = 5 minutes and 30 seconds. Hours are left out when 0,
// minutes and seconds are not.
test.each([
  [60, '延时:1分0秒'],
  [7530, '延时:2时5分30秒'],
  [0, '延时:0分0秒'],
])('%i seconds read %s', (seconds, text) => expect(delayText(delayOf(seconds))).toBe(text))
