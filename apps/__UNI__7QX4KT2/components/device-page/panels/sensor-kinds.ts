/*
 * Turns the data points of a sensor into what its panel displays: rows, an optional headline, an
 * active state and large figures. Each kind is an entry in one table, and its functions read the
 * sensor anew on every call, so nothing is kept between calls. Rows mix texts worked out from
 * values with the shared entries that lead elsewhere. The figures are only declared in the table;
 * a separate function reads their points and works out text and fraction.
 */
import type { DataPoint } from '@home/store/types'
import { hasValue, shownValue, type ReadPoint } from '@home/components/device-control/data-point'
import { getHumidityWord, getTemperatureWord } from './climate-words'
import { entries, type PanelRow } from '../parts/panel-row'

/** What the rules read of a sensor. */
export interface Sensor {
  point: ReadPoint
  isOnline: boolean
  productId?: string
}

interface Gauge {
  caption: string
  unit: string
  /**
   * The bounds serve only to place a value on the gauge; they don't limit the number that is
   * written.
   */
  scale: [lowest: number, highest: number]
  colour: string
}

/** A large figure: how it looks, its data point, and how the value is written. */
type Figure = [gauge: Gauge, dpid: number, write: (point: DataPoint) => number]

interface SensorKind {
  figures?: Figure[]
  /** A line over the rows. */
  headline?(sensor: Sensor): string
  rows(sensor: Sensor): PanelRow[]
  /** Someone or something is there. */
  isActive?(sensor: Sensor): boolean
}

/**
 * Gives the value as stored, without applying its scale. Undefined stands for a missing one, so
 * that each caller can choose its own fallback with ??, which keeps a real 0.
 */
const value = (sensor: Sensor, name: number | string) => {
  const point = sensor.point(name)
  return hasValue(point) ? point.value : undefined
}

/**
 * Takes the dpid first because kinds keep the battery under different ones: 15 for smoke, 4 for
 * water.
 */
const battery = (dpid: number) => (sensor: Sensor) => ({
  title: '电池电量',
  icon: 'panels/battery.png',
  value: `${value(sensor, dpid) ?? 0}%`,
})

export function batteryBand(percent: unknown): string {
  const level = percent === undefined ? NaN : Number(percent)
  // Written as a negation so that NaN, which fails both comparisons, ends here too. With 35 the
  // check passes and the next line gives 中.
  if (!(level >= 0 && level <= 100)) return ''
  return level <= 10 ? '低' : level <= 60 ? '中' : '高'
}

/** This sensor says 0 when it senses someone. */
const sensesMotion = (sensor: Sensor) => Number(value(sensor, 1)) === 0

/**
 * The position is the value of data point 1, so 2 gives 有人静止. Reordering the list changes what the
 * panel says.
 */
const presence = ['无人状态', '有人状态', '有人静止', '有人运动']

/** To the nearest whole number, halves away from zero. */
const nearest = (figure: number) => Math.sign(figure) * Math.round(Math.abs(figure))

/** How the air feels, such as 当前温度温暖，空气适中. */
const comfort = (temperature: number, humidity: number, texts: [string, string]) => (sensor: Sensor) => {
  const points = [sensor.point(temperature), sensor.point(humidity)]
  const row = { title: '当前状态', icon: 'panels/comfort.png' }
  // Both readings are needed for the sentence; with only one there is a dash instead of half a
  // text.
  if (!points.every(hasValue)) return { ...row, value: '-' }
  const [degrees, percent] = points.map(point => nearest(shownValue(point!))) as [number, number]
  return {
    ...row,
    value: texts[0] + getTemperatureWord(degrees) + texts[1] + getHumidityWord(percent),
  }
}

/**
 * Ignores the point's scale, unlike the function below, which applies it and then cuts towards
 * zero: -124 at scale 10 becomes -12.
 */
const raw = (point: DataPoint) => Number(point.value)
const whole = (point: DataPoint) => Math.trunc(shownValue(point))

const gauges = {
  temperature: { caption: '温度', unit: '℃', scale: [-10, 40], colour: '#ff9a4d' },
  humidity: { caption: '湿度', unit: '%', scale: [0, 100], colour: '#4b8dff' },
  dust: { caption: 'PM2.5', unit: 'ug/m3', scale: [0, 150], colour: '#9b7bf2' },
  carbonDioxide: { caption: 'CO2', unit: 'PPM', scale: [0, 2000], colour: '#35c3a2' },
} satisfies Record<string, Gauge>

/**
 * Temperature and humidity come first, on dpids 2 and 3, and the figures passed in follow in their
 * given order.
 */
const detector = (...more: Figure[]): SensorKind => ({
  figures: [[gauges.temperature, 2, whole], [gauges.humidity, 3, whole], ...more],
  rows: sensor => [
    { title: '照度', icon: 'panels/light-level.png', value: `${value(sensor, 10) ?? ''}lux` },
    comfort(2, 3, ['温度', '空气'])(sensor),
    entries.linkage,
  ],
})

const { history, alarm, linkage, setUp } = entries

/**
 * The keys match the kind settings in the panel registry, so rename them together. The cast at the
 * end allows a lookup by any string; an unknown name gives undefined.
 */
export const sensorKinds = {
  smoke: { rows: sensor => [history, alarm, battery(15)(sensor)] },
  water: { rows: sensor => [history, alarm, battery(4)(sensor)] },
  gas: { rows: () => [history, alarm] },
  door: {
    isActive: sensor => Boolean(value(sensor, 1)),
    // A missing value reads as 关, just like false.
    rows: sensor => [
      { title: '门窗开关传感器', icon: 'panels/state.png', value: value(sensor, 1) ? '开' : '关' },
      history,
      linkage,
      setUp,
    ],
  },
  motion: {
    isActive: sensesMotion,
    // Without a value the comparison is made with NaN, which isn't 0, so the row says that nobody
    // was sensed.
    rows: sensor => [
      {
        title: '人体感应状态',
        icon: 'panels/state.png',
        value: sensesMotion(sensor) ? '检测有人移动' : '没有检测到人经过',
      },
      history,
      linkage,
      setUp,
    ],
  },
  presence: { rows: () => [{ ...history, title: '感应记录' }, setUp] },
  emergency: {
    rows: sensor => [
      {
        title: '电池电量状态',
        icon: 'panels/battery.png',
        value: batteryBand(value(sensor, 'battery_percentage')),
      },
      history,
      linkage,
      { ...setUp, to: 'toSetDialog' },
    ],
  },
  presenceMotion: {
    isActive: sensor => Number(value(sensor, 1)) > 0,
    headline: sensor => `光照度：${value(sensor, 3) ?? '-'}lux`,
    rows: sensor => [
      {
        title: sensor.isOnline ? '工作中' : '设备离线',
        icon: 'panels/state.png',
        value: presence[Number(value(sensor, 1))] ?? '',
      },
      ...(sensor.productId === '0ZVSS070000C'
        ? [{ title: '感应灯', page: 'sensor-light', icon: 'panels/light.png' }]
        : []),
      history,
      linkage,
      setUp,
    ],
  },
  record: { rows: () => [history] },
  temperature: {
    figures: [
      [gauges.temperature, 1, shownValue],
      [gauges.humidity, 2, shownValue],
    ],
    // Here temperature is dpid 1 and humidity 2, one lower than on the detectors.
    rows: sensor => [comfort(1, 2, ['当前温度', '，空气'])(sensor), linkage, setUp],
  },
  environment: detector([gauges.dust, 7, raw]),
  environmentCo2: detector([gauges.carbonDioxide, 4, raw], [gauges.dust, 7, raw]),
} satisfies Record<string, SensorKind> as Record<string, SensorKind>

export const figuresOf = (kind: SensorKind, sensor: Sensor) =>
  (kind.figures ?? []).map(([{ scale, ...gauge }, dpid, write]) => {
    const point = sensor.point(dpid)
    // A figure without a value keeps its place, with a dash and an empty gauge.
    if (!hasValue(point)) return { ...gauge, value: '-', fraction: 0 }
    const value = write(point)
    const [lowest, highest] = scale
    // On the temperature scale of -10 to 40, a value of 20 gives 30 / 50 = 0.6. The fraction isn't
    // clamped: 45 gives 1.1.
    return { ...gauge, value: String(value), fraction: (value - lowest) / (highest - lowest) }
  })
