import {
  airModes,
  fanSpeeds,
  highest,
  lowest,
  type AirRemoteState,
} from '@home/components/cus-hw-page/air-state'

/** One state of an air conditioner that the hub learns; power on and off stand by themselves. */
export type AcStudyStep = Pick<AirRemoteState, 'power_switch'> & Partial<AirRemoteState>

const cooling = 2
const drying = 4
const blowing = 5
const slowest = 5
const fastest = 8

export const powerOn: AcStudyStep = { power_switch: true }

/** The cloud knows a step by its text, in which the fields of a cooling step stand in an order of their own. */
const stepOf = (mode: number, temp_set = lowest, fan_speed_enum = slowest): AcStudyStep =>
  mode === cooling
    ? { power_switch: true, mode, temp_set, fan_speed_enum }
    : { power_switch: true, temp_set, mode, fan_speed_enum }

/** The state to learn next: all temperatures at every fan speed to cool and to heat, one each to dry and blow. */
export function nextStep({
  power_switch,
  mode,
  temp_set,
  fan_speed_enum,
}: AcStudyStep): AcStudyStep | undefined {
  if (!power_switch) return undefined
  if (!mode) return stepOf(cooling)
  if (mode === blowing) return { power_switch: false }
  if (mode === drying) return stepOf(blowing)
  if (temp_set! < highest) return stepOf(mode, temp_set! + 1, fan_speed_enum)
  if (fan_speed_enum! < fastest) return stepOf(mode, lowest, fan_speed_enum! + 1)
  return stepOf(mode + 1)
}

export function stepLabel({ power_switch, mode, temp_set, fan_speed_enum }: AcStudyStep) {
  if (!power_switch) return '电源关'
  if (!mode) return '电源开'
  return `${airModes[mode]![0]}模式-风速${fanSpeeds[fan_speed_enum!]![0]}-温度${temp_set}℃`
}
