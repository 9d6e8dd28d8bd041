import type { TimerType } from '@home/api/task'

/** The kinds of timers, as the user can choose them. */
export const timingTypeList: { type: TimerType; title: string; note: string }[] = [
  { type: 'time', title: '普通定时', note: '设备在指定时间点可进行开/关' },
  { type: 'loop', title: '循环定时', note: '设定的时段内设备可重复进行开/关' },
  { type: 'random', title: '随机定时', note: '设定的时段内设备可随机开/关一次，模拟人在家的场景' },
]

export const timingType = (type: TimerType) => timingTypeList.find(entry => entry.type === type)!

/** Their devices have one kind of timer. */
const simpleCategories = ['SP02', 'SP05', 'CDR00']

export const hasTimingTypes = (categoryCode: string) => !simpleCategories.includes(categoryCode)
