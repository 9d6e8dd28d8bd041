import type { DataPoint, DpControls } from '@home/store/types'

/** What an air conditioner's remote shows and sends; infrared knows no single changes. */
export interface AirRemoteState {
  power_switch: boolean
  temp_set: number
  mode: number
  fan_speed_enum: number
}

export const firstAirState: AirRemoteState = { power_switch: false, temp_set: 16, mode: 1, fan_speed_enum: 5 }

/** Value → caption and picture. */
type Choices = Record<number, [caption: string, icon: string]>

export const airModes: Choices = {
  1: ['自动', 'zidong'],
  2: ['制冷', 'zhileng'],
  3: ['制热', 'zhire'],
  4: ['除湿', 'chushi'],
  5: ['送风', 'songfeng'],
}

export const fanSpeeds: Choices = {
  5: ['自动', 'zidong'],
  6: ['低速', 'disu'],
  7: ['中速', 'zhongsu'],
  8: ['高速', 'gaosu'],
}

export const lowest = 16
export const highest = 30

/** Each part of the state has a data point on the remote's device. */
const dpids: Record<keyof AirRemoteState, number> = {
  power_switch: 1,
  temp_set: 2,
  mode: 4,
  fan_speed_enum: 5,
}

export const airControls = (change: Partial<AirRemoteState>): DpControls =>
  Object.fromEntries(
    Object.entries(change).map(([name, value]) => [dpids[name as keyof AirRemoteState], value]),
  )

/** The state that a remote's data points tell; what they lack is as on a new remote. */
export function airStateOf(points: DataPoint[] = []): AirRemoteState {
  const number = (name: keyof AirRemoteState) =>
    Number(points.find(({ dpid }) => dpid === dpids[name])?.value) || Number(firstAirState[name])
  return {
    power_switch: Boolean(number('power_switch')),
    temp_set: number('temp_set'),
    mode: number('mode'),
    fan_speed_enum: number('fan_speed_enum'),
  }
}
