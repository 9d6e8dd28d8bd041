/*
 * Fixes the rules of the scene editor: which problem keeps a scene from being saved, what is
 * stored, what may still be added, and which device or gateway a standard scene goes by. Scenes
 * are built from the empty one with just the fields that a case needs.
 */
import { expect, test } from 'vitest'
import { emptySceneData } from '@home/store/main'
import type { SceneAction, SceneRecord, SceneTrigger } from '@home/store/scene-types'
import { choicesFor, findProblem, holderOf, toSavedScene } from './rules'

const write = { actionType: 'deviceWrite', deviceWriteAction: { deviceId: '1' } } as SceneAction
const delay = { actionType: 'delay', delayAction: { delaySeconds: 60 } } as SceneAction
const time = { triggerType: 'timer', timeTrigger: {} } as SceneTrigger
const weather = { triggerType: 'weather', weatherCondition: {} } as SceneTrigger
const scene = (fields: Partial<SceneRecord>) => ({ ...emptySceneData, ...fields })

// The order of the checks shows here. With neither actions nor conditions the missing action is
// told first, and a lone delay is reported as such, not as a delay at the end. Delays may open the
// list and may repeat if something stands between them.
test.each([
  ['请选择执行动作', []],
  ['请选择执行条件', [write]],
  ['执行动作不能只有延时', [delay], [time]],
  ['最后一个执行动作不能是延时', [write, delay], [time]],
  ['执行动作不能连续多个延时', [delay, delay, write], [time]],
  [undefined, [delay, write, delay, write], [time]],
])('an automation with these items: %s', (problem, actionList, triggerList: SceneTrigger[] = []) =>
  expect(findProblem(scene({ actionList, triggerList }), 'auto')).toBe(problem),
)

// An automation takes the picture of its weather condition, which comes first; the other two kinds
// share one picture, and default is stored as batch.
test.each([
  ['auto', [weather, time], 'automatic', 'common/shiwaihuanjing-icon@2x.png'],
  ['batch', [], 'batch', 'common/yijianzhixing-icon@2x.png'],
  ['default', [], 'batch', 'common/yijianzhixing-icon@2x.png'],
] as const)(
  'a scene of kind %s is stored with its type and picture',
  (kind, triggers, sceneType, backgroundUrl) => {
    // The state is set on purpose, to show below that it is not saved.
    const edited = scene({ id: '7', name: '睡眠', triggerList: [...triggers], state: 1, sendType: 'local' })
    const saved = toSavedScene(edited, { kind, spaceId: '1', isStandard: false })
    expect(saved).toMatchObject({ id: '7', sceneInfoId: '7', spaceId: '1', sceneType, backgroundUrl })
    expect(Object.keys(saved)).not.toContain('state')
  },
)

// When all conditions must hold, a second time is not offered beside the first; when one is
// enough, it is. A standard scene can only be given devices as actions.
test.each([
  ['triggerList', { andStatus: true, triggerList: [time] }, false, ['equipment-status']],
  ['triggerList', { andStatus: false, triggerList: [time] }, false, ['timing', 'equipment-status']],
  ['actionList', {}, true, ['equipment-list']],
] as const)('what can be added to the %s of %o', (list, fields, isStandard, pages) => {
  const choices = choicesFor(list, scene(fields as Partial<SceneRecord>), isStandard)
  expect(choices.map(({ page }) => page)).toEqual(pages)
})

// Only isActive 0 marks a device as removed; one without the field counts as present. The removed
// device comes first in its list, so taking simply the first would fail.
test('a standard scene goes by a device that is still there, else by the gateway of those that were', () => {
  const writes = (...bodies: object[]) =>
    scene({
      actionList: bodies.map(
        body =>
          ({ actionType: 'deviceWrite', deviceWriteAction: { gatewayId: 'g', ...body } }) as SceneAction,
      ),
    })
  const removed = { deviceId: '1', isActive: 0 }
  expect(holderOf(writes(removed, { deviceId: '2', isActive: 1 }))).toEqual({ deviceId: '2' })
  expect(holderOf(writes(removed))).toEqual({ gatewayId: 'g' })
  expect(holderOf(writes({ deviceId: '3' }))).toEqual({ deviceId: '3' })
})

// Unknown items have no body that the editor could read, so they must pass through both the check
// and the saving unchanged. With an unknown condition in first place, the scene keeps its own
// picture.
test('what this version does not know is saved as it came, with the picture that the scene has', () => {
  const alarm = { triggerType: 'alarm', alarmTrigger: { level: 2 } } as unknown as SceneTrigger
  const push = { actionType: 'push' } as unknown as SceneAction
  const edited = scene({ triggerList: [alarm, time], actionList: [write, push], backgroundUrl: 'alarm.png' })
  expect(findProblem(edited, 'auto')).toBeUndefined()
  expect(toSavedScene(edited, { kind: 'auto', spaceId: '1', isStandard: false })).toMatchObject({
    triggerList: [alarm, time],
    actionList: [write, push],
    backgroundUrl: 'alarm.png',
  })
})
