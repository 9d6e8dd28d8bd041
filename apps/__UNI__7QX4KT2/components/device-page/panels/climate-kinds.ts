import type { DataPoint, DpValue } from '@home/store/types'
import { hasValue, shownValue, type ReadPoint } from '@home/components/device-control/data-point'

/** A tile of the function grid and what a tap on it does. */
export interface ClimateTile {
  title: string
  /** The current choice. */
  text?: string
  /** Name of its picture in the folder `sanheyi`. */
  icon: string
  /** Opens the timers, whatever the device's state. */
  isTiming?: boolean
  /** Opens a choice among the point's values; as a list of rows for a countdown. */
  choice?: DataPoint
  isCountdown?: boolean
  /** Sets a value at once. */
  write?: { dpid: number; value: DpValue }
}

export interface ClimateKind {
  /** Figures over the device; nothing where the device has none. */
  header(read: ReadPoint): (string | undefined)[]
  /** The set temperature. A step counts in shown degrees, or in the point's own units. */
  target?: { dpid: number; stepIn: 'degrees' | 'units' }
  /** A large text in place of a set temperature, and a line under it. */
  headline?(read: ReadPoint): [string, string]
  tiles(read: ReadPoint, productId?: string): (ClimateTile | undefined)[]
}

const isSame = (one?: DpValue, other?: DpValue) => String(one) === String(other)

/** One decimal; "-" for a figure that the device hasn't measured. */
export const figure = (point?: DataPoint, isZeroKnown = false) => {
  const value = hasValue(point) ? shownValue(point) : NaN
  return Number.isNaN(value) || (value === 0 && !isZeroKnown) ? '-' : value.toFixed(1)
}

const measured = (caption: string, text: string, unit: string) => caption + text + (text === '-' ? '' : unit)

const modeIcons: Record<string, string> = {
  自动: 'zidong-active',
  制冷: 'zhileng-active',
  制热: 'zhire-active',
  除湿: 'chushi-active',
  送风: 'songfeng-active',
  手动: 'shoudong-active',
}

const fanIcons: Record<string, string> = {
  自动: 'zidong-fan_speed-active',
  低风: 'disu-active',
  中风: 'zhongsu-active',
  高风: 'gaosu-active',
}

function choiceTile(title: string, point: DataPoint | undefined, icons: Record<string, string>) {
  if (!point) return undefined
  const text = point.enumList?.find(entry => isSame(entry.value, point.value))?.text ?? '-'
  return { title, text, icon: icons[text] ?? Object.values(icons)[0]!, choice: point }
}

/** A tile for every value of a point; one tap sets it. */
function valueTiles(point: DataPoint | undefined, icon: (value: number) => string, ending = '') {
  return (point?.enumList ?? []).map(({ value, text }) => ({
    title: text + ending,
    icon: `${icon(Number(value))}-${isSame(value, point!.value) ? 'active' : 'normal'}`,
    write: { dpid: point!.dpid, value: Number(value) },
  }))
}

function countdownTile(read: ReadPoint): ClimateTile | undefined {
  const point = read('countdown_set')
  return point && { title: '倒计时', icon: 'daojishi', choice: point, isCountdown: true }
}

export const climateKinds = {
  airConditioner: {
    header: read => [
      measured('温度：', figure(read(3)), '℃'),
      hasValue(read(18)) ? measured('湿度：', figure(read(18)), '%') : undefined,
    ],
    target: { dpid: 2, stepIn: 'degrees' },
    tiles: (read, productId) => [
      choiceTile('模式', read('mode'), modeIcons),
      choiceTile('风速', read('fan_speed_enum'), fanIcons),
      { title: '定时', icon: 'dingshi', isTiming: true },
      productId === '0ZVSP050060H' ? undefined : countdownTile(read),
    ],
  },
  freshAir: {
    header: read => [
      measured('温度：', figure(read(9), true), '℃'),
      hasValue(read(8)) ? `湿度：${read(8)!.value}%` : undefined,
    ],
    headline: read => {
      const speed = read(27)
      const text = speed?.enumList?.find(entry => isSame(entry.value, speed.value))?.text
      const filter = hasValue(read(11)) ? `${read(11)!.value}%` : '-'
      return [text ? `${text}风` : '-', `滤网寿命：${filter}`]
    },
    tiles: read => [
      ...valueTiles(read(27), value => ['switch', 'disu', 'zhongsu', 'gaosu'][value] ?? 'switch', '风'),
      countdownTile(read),
    ],
  },
  floorHeating: {
    header: read => [measured('温度：', figure(read(24)), '℃')],
    target: { dpid: 16, stepIn: 'units' },
    tiles: read => [
      ...valueTiles(read('mode'), value => ['shoudong', 'jujia', 'lijia', 'zidong'][value] ?? 'shoudong'),
      countdownTile(read),
    ],
  },
} satisfies Record<string, ClimateKind> as Record<string, ClimateKind>

/** The next set temperature in the point's own units, or why there is none. */
export function nextTarget(
  point: DataPoint,
  direction: 1 | -1,
  stepIn: 'degrees' | 'units',
): number | '当前为最低温度' | '当前为最高温度' {
  const { value, min = -Infinity, max = Infinity, step, scale } = point
  const next = Number(value) + direction * (step || 1) * (stepIn === 'degrees' ? scale || 1 : 1)
  if (direction < 0 && next < min) return '当前为最低温度'
  if (direction > 0 && next > max) return '当前为最高温度'
  return next
}
