/*
 * Holds the tasks in memory and carries them out on the world's devices. Control comes in two
 * ways: a tick each second looks at the tasks that go by the clock, and each report of a device
 * may start a delay or move a countdown point on. Clock tasks, delays and stored countdowns end in
 * `carryOut`, whose commands lead to new reports, which come back to the listener here. `done` is
 * shared by `store` and `once`, and keeps a tick from repeating what an earlier one did.
 */
import type { DeviceTaskAction, DeviceTaskRecord } from '@home/api/task'
import { dayOf, momentOf } from '@platform/dates'
import type { DpControls } from '@home/store/types'
import { membersOf } from './records'
import type { HomeWorld, Report } from './world'

export type Task = DeviceTaskRecord & { id: string; taskStatus: 'on' | 'off' }

/**
 * "14:30" gives 14 * 3600 + 30 * 60 = 52200; a missing or empty time gives 0.
 */
const secondsOf = (time = '') =>
  time.split(':').reduce((seconds, part, index) => seconds + Number(part) * [3600, 60, 1][index]!, 0)

const actionsOf = ({ onceAction = [], openAction = [] }: DeviceTaskRecord) => [...onceAction, ...openAction]

/**
 * The start belongs to the period and the end does not: 08:00 to 09:00 holds 28800 up to 32399.
 */
const isInPeriod = ({ fromTime, toTime }: DeviceTaskRecord, time: number) =>
  time >= secondsOf(fromTime) && time < secondsOf(toTime)

/**
 * True during the whole minute, so for many ticks in a row; `once` makes one deed of them.
 */
const isNow = ({ taskType, onceTime = '' }: DeviceTaskRecord, now: number) =>
  taskType === 'time' && momentOf(now).slice(11, 16) === onceTime.slice(0, 5)

/** Whether two timers act at the same time, or two delays or countdowns on the same switch. */
function collide(one: DeviceTaskRecord, other: DeviceTaskRecord): boolean {
  if (one.typeForTime !== other.typeForTime) return false
  // Keys are compared as texts, so that 1 and "1" are the same switch.
  const keys = actionsOf(other).map(({ dpidKey }) => String(dpidKey))
  if (!actionsOf(one).some(({ dpidKey }) => keys.includes(String(dpidKey)))) return false
  if (one.typeForTime !== 'time') return true

  const days = other.week?.split(',')
  // Days rule a collision out only if both have some: "1,2" and "6,7" never meet, but a timer
  // without days may meet any other. Splitting an empty week gives one empty text, hence the look
  // at the first entry.
  if (one.week && days?.[0] && !one.week.split(',').some(day => days.includes(day))) return false
  const isAt = ({ onceTime }: DeviceTaskRecord, period: DeviceTaskRecord) =>
    isInPeriod(period, secondsOf(onceTime))
  if (one.taskType === 'time' && other.taskType === 'time') {
    return one.onceTime?.slice(0, 5) === other.onceTime?.slice(0, 5)
  }
  if (one.taskType === 'time') return isAt(one, other)
  if (other.taskType === 'time') return isAt(other, one)
  // Periods that only touch do not collide: for 08:00 to 09:00 and 09:00 to 10:00, 32400 < 32400
  // is false.
  return (
    secondsOf(one.fromTime) < secondsOf(other.toTime) && secondsOf(other.fromTime) < secondsOf(one.toTime)
  )
}

/** The timers, delays and countdowns of the home, which the cloud carries out. */
export class Tasks {
  list: Task[] = []
  /** What each timer did last, so that it does it once. */
  private done = new Map<string, string>()

  /**
   * A tick books the next one after `run` has returned, so runs do not overlap; closing the world
   * clears the waiting timer and ends the chain.
   */
  constructor(private world: HomeWorld) {
    world.on('report', report => {
      this.delay(report)
      this.countDown(report)
    })
    const tick = () => {
      this.run()
      world.later(1000, tick)
    }
    tick()
  }

  /**
   * The task's own id is left out, so that a task being edited does not collide with its stored
   * self.
   */
  collisions = (task: DeviceTaskRecord) =>
    this.list.filter(
      other =>
        other.deviceId === task.deviceId &&
        other.id !== task.id &&
        other.taskStatus === 'on' &&
        collide(task, other),
    )

  store(record: DeviceTaskRecord) {
    // The default comes before the record, so a status in the record wins.
    const task: Task = { taskStatus: 'on', ...record, id: record.id ?? this.world.newId() }
    this.list = [...this.list.filter(({ id }) => id !== task.id), task]
    // A timer for this very minute waits for the next time.
    if (isNow(task, Date.now())) this.done.set(task.id, dayOf(Date.now()))
    else this.done.delete(task.id)
    if (task.typeForTime !== 'countdown') return
    this.world.later(Number(task.delayTime) * 1000, () => {
      // Compares the object, not the id: if the task was removed or stored anew meanwhile, this
      // older timer does nothing.
      if (!this.list.includes(task)) return
      this.remove([task.id])
      this.carryOut(task, task.onceAction)
    })
  }

  remove(ids: string[]) {
    this.list = this.list.filter(({ id }) => !ids.includes(id))
  }

  /** Does what the timers have to do at a moment. */
  run(now = Date.now()) {
    const time = secondsOf(momentOf(now).slice(11))
    // Sunday is 0 for `getDay` but 7 in `week`.
    const today = String(new Date(now).getDay() || 7)
    for (const task of this.list) {
      const { typeForTime, taskStatus, week, taskType, openAction, closeAction, onceAction } = task
      if (typeForTime !== 'time' || taskStatus === 'off' || (week && !week.split(',').includes(today)))
        continue
      if (taskType === 'time') {
        if (isNow(task, now)) this.once(task, dayOf(now), onceAction)
      } else if (!isInPeriod(task, time)) continue
      else if (taskType === 'random') this.once(task, dayOf(now), onceAction)
      else {
        // With an open time of 300, a close time of 600 and a start at 08:00, 08:16 is 960 seconds
        // in; 960 % 900 = 60 is below 300, so it is open.
        const cycle = Number(task.openTime) + Number(task.closeTime)
        const isOpen = (time - secondsOf(task.fromTime)) % cycle < Number(task.openTime)
        // The deed is the phase, not the day, so the actions go out when the phase changes and not
        // on each tick.
        this.once(task, isOpen ? 'open' : 'close', isOpen ? openAction : closeAction)
      }
    }
  }

  private once(task: Task, deed: string, actions?: DeviceTaskAction[]) {
    if (this.done.get(task.id) === deed) return
    this.done.set(task.id, deed)
    this.carryOut(task, actions)
    // Without weekdays a timer acts one time. It is changed in place and stays in the list,
    // switched off.
    if (!task.week && task.taskType === 'time') task.taskStatus = 'off'
  }

  private carryOut({ deviceId }: Task, actions: DeviceTaskAction[] = []) {
    const controls: DpControls = Object.fromEntries(
      actions.map(({ dpidKey, dpidValue }) => [dpidKey, dpidValue]),
    )
    const group = this.world.group(deviceId)
    const device = this.world.device(deviceId)
    // The id may be that of a group, which is looked up first; an unknown id commands nothing.
    const devices = group ? membersOf(this.world, group) : device ? [device] : []
    devices.forEach(device => this.world.command(device, controls))
  }

  /** Switches off what has just been switched on, a while later. */
  private delay({ device, params }: Report) {
    for (const task of this.list) {
      if (task.typeForTime !== 'delay' || task.taskStatus === 'off' || task.deviceId !== device.deviceId)
        continue
      // Only keys that this very report switches on count; the timer keeps this selection, not the
      // whole task's actions.
      const actions = task.onceAction?.filter(({ dpidKey }) => params[dpidKey] === true)
      if (actions?.length) {
        this.world.later(Number(task.delayTime) * 1000, () => this.carryOut(task, actions))
      }
    }
  }

  /** Switches count down by themselves: data point 7 for the first, and so on. */
  private countDown({ device, params, time }: Report) {
    for (const key of [1, 2, 3, 4]) {
      const left = Number(params[key + 6])
      const point = device.points.find(({ dpid }) => dpid === key + 6)
      // No value and 0 both end here. The property is checked because other devices may use the
      // same numbers for something else.
      if (!left || !point?.property.startsWith('countdown_')) continue
      const step = Math.min(left, 60)
      this.world.later(step * 1000, () => {
        // A newer value has its own timestamp and its own chain of steps, so this one stops.
        if (point.timestamp !== time) return
        const isOn = device.points.find(({ dpid }) => dpid === key)?.value
        // The change is reported and so calls `countDown` again: 90 becomes 30 after a minute,
        // then 0 after 30 seconds, when the switch flips too.
        this.world.change(device, { [key + 6]: left - step, ...(left === step && { [key]: !isOn }) })
      })
    }
  }
}
