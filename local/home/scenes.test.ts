/*
 * Tests `runScene` and `startAutomations` on a seeded world with a faked clock, so timers fire
 * only when a test moves the time on. The tests share the world and run in order: time and
 * recorded runs carry over, and only the lamp is reset before each.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { deviceTrigger, writeAction } from './tables/scene-seed'
import { runScene, startAutomations } from './scenes'
import { seed } from './tables/seed'

const world = seed()
// A Monday, ten seconds before seven. The clock must be faked before the automations start, as
// they read the time and set their first timer at once.
vi.useFakeTimers({ now: new Date(2026, 0, 5, 6, 59, 50) })
startAutomations(world)
const device = (name: string) => world.device(name)!
const lamp = device('客厅开关')
const isOn = () => lamp.points.slice(0, 3).map(({ value }) => value)
beforeEach(() => {
  world.change(lamp, { 1: false, 2: false, 3: false })
  vi.advanceTimersByTime(1000)
})

test('an automation runs when its condition comes true, not while it stays so', () => {
  world.change(device('入户门磁'), { 1: true })
  vi.advanceTimersByTime(1000)
  expect(isOn()).toEqual([false, true, false])
  world.change(lamp, { 2: false })
  // The value was true already, so the condition does not begin anew and the lamp stays off.
  world.change(device('入户门磁'), { 1: true })
  vi.advanceTimersByTime(1000)
  expect(isOn()).toEqual([false, false, false])
  expect(world.sceneRuns).toMatchObject([{ sceneName: '开门亮灯', executeState: 'success' }])
})

test('with all conditions, the time alone does not start it', () => {
  const scene = {
    ...world.scenes.find(({ name }) => name === '开门亮灯')!,
    id: '1',
    andStatus: true,
    triggerList: [
      deviceTrigger(device('走廊人体感应'), 1, 5),
      {
        triggerType: 'timer' as const,
        timeTrigger: {
          timeTriggerType: 'week' as const,
          when: [1],
          onceTime: '07:00:00',
          conditionDescribe: '',
        },
      },
    ],
    actionList: [writeAction(lamp, 3, true)],
  }
  world.scenes.push(scene)
  // Makes the automations look at the new scene once; a first look only notes which conditions
  // hold.
  world.emit('scenes')
  // Goes from 6:59:54 to 7:00:24. The time condition comes true on the way, but the motion sensor
  // is still missing; its report then falls within the same minute.
  vi.advanceTimersByTime(30_000)
  expect(isOn()).toEqual([false, false, false])
  world.change(device('走廊人体感应'), { 1: 5 })
  vi.advanceTimersByTime(1000)
  expect(isOn()).toEqual([false, false, true])
})

test('a delay holds up what follows it', () => {
  const delay = { actionType: 'delay' as const, delayAction: { delaySeconds: 60, actionDescribe: '' } }
  const actionList = [writeAction(lamp, 1, true), delay, writeAction(lamp, 2, true)]
  runScene(world, { ...world.scenes[0]!, actionList })
  vi.advanceTimersByTime(1000)
  expect(isOn()).toEqual([true, false, false])
  // The second write is due 60 seconds after the start, and this reaches 61.
  vi.advanceTimersByTime(60_000)
  expect(isOn()).toEqual([true, true, false])
})
