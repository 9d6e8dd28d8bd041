import type { DataPoint } from '@home/store/types'
import { labelOf } from '@home/components/device-control/data-point'

export interface DimmerChannel {
  switch: DataPoint
  name: string
  isOn: boolean
  brightnessPoint?: DataPoint
  temperaturePoint?: DataPoint
  /** As shown: a channel that is off stands at the low end. */
  brightness: number
  temperature: number
}

/** Data points of each channel; the first two are its switch and its brightness. */
const channelPoints = [
  [1, 2, 3, 4, 5, 6, 24],
  [7, 8, 9, 10, 11, 12],
]
const temperatureDpid = 24

export function dimmerChannels(points: DataPoint[]): DimmerChannel[] {
  return channelPoints.flatMap(([switchDpid, brightnessDpid, ...others]) => {
    const find = (dpid: number) => points.find(point => point.dpid === dpid)
    const [power, brightnessPoint] = [find(switchDpid!), find(brightnessDpid!)]
    if (!power) return []
    const temperaturePoint = others.includes(temperatureDpid) ? find(temperatureDpid) : undefined
    const isOn = Boolean(power.value)
    return {
      switch: power,
      name: labelOf(power),
      isOn,
      brightnessPoint,
      temperaturePoint,
      brightness: isOn ? Number(brightnessPoint?.value ?? 1) : 1,
      temperature: isOn ? Number(temperaturePoint?.value ?? 0) : 0,
    }
  })
}
