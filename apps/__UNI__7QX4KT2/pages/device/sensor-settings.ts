import { batteryBand } from '@home/components/device-page/panels/sensor-kinds'
import type { DataPoint, DpValue } from '@home/store/types'
import type { NumberRange } from './typed-number'

/** One setting or state of a sensor, by data point. */
export interface Setting {
  dpid: number
  title: string
  /** Only the device changes it; this is how it reads. */
  text?(value?: DpValue): string
  /** The user picks one of these; `isRadio` shows them all at once. */
  options?: { value: number; title: string }[]
  isRadio?: boolean
  /** The user types a number. */
  range?: NumberRange
  /** Leaves the setting out on some products, or while others have some value. */
  when?(point: (dpid: number) => DataPoint | undefined, productId: string): boolean
}

interface SensorSettings {
  heading?: string
  settings: Setting[]
  /** The user is told of alarms and can choose which; `always`: the heading stands even without any. */
  alarms?: 'some' | 'always'
}

const battery = (dpid: number): Setting => ({ dpid, title: '电池电量状态', text: batteryBand })
const tamper = (dpid: number): Setting => ({
  dpid,
  title: '防拆报警',
  text: value => (value ? '防拆报警触发' : '防拆报警解除'),
})

const nightLightSensor = '0ZVSS070000C'

/** What the settings page shows, by the sensor's category. */
export const sensorSettings: Record<string, SensorSettings> = {
  SS02: {
    settings: [
      {
        dpid: 2,
        title: '反应范围（米）',
        options: Array.from({ length: 10 }, (_, metres) => ({ value: metres, title: String(metres) })),
      },
    ],
  },
  SS00: { settings: [battery(2), tamper(4)], alarms: 'some' },
  SS01: { settings: [battery(4), tamper(5)], alarms: 'some' },
  SS06: { settings: [battery(3)], alarms: 'some' },
  SS07: {
    heading: '参数设置',
    settings: [
      { dpid: 4, title: '无人判断时间', range: { min: 1, max: 7200, unit: '秒' } },
      { dpid: 5, title: '有人进入时间设置', range: { min: 0.1, max: 60, unit: '秒', decimals: 1 } },
      {
        dpid: 2,
        title: '灵敏度',
        options: ['低', '中', '高'].map((title, value) => ({ value, title })),
      },
      { dpid: 6, title: '距离检测开关', when: (_, productId) => productId !== nightLightSensor },
      {
        dpid: 8,
        title: '近场边界设置',
        range: { min: 1, max: 5, unit: '米' },
        when: point => Boolean(point(6)?.value),
      },
    ],
    alarms: 'always',
  },
  SS08: { settings: [{ dpid: 4, title: '电池电量', text: (value = 0) => `${value}%` }] },
}

const isOn = (point: (dpid: number) => DataPoint | undefined) => Boolean(point(9)?.value)
const keptOn = 0
const delayedOff = 1
const seconds: NumberRange = { min: 0, max: 120, unit: '秒' }

/** The night light of one presence sensor. */
export const nightLight: Setting[] = [
  { dpid: 9, title: '感应灯开关' },
  {
    dpid: 10,
    title: '感应灯状态设置',
    isRadio: true,
    options: [
      { value: delayedOff, title: '无人延时关闭' },
      { value: keptOn, title: '有人保持开启' },
    ],
    when: isOn,
  },
  {
    dpid: 11,
    title: '有人保持开启时间',
    range: seconds,
    when: point => isOn(point) && Number(point(10)?.value) === keptOn,
  },
  {
    dpid: 12,
    title: '无人延时关闭时间',
    range: seconds,
    when: point => isOn(point) && Number(point(10)?.value) === delayedOff,
  },
]
