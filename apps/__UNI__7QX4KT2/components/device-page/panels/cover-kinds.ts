import type { DataPoint } from '@home/store/types'
import type { ReadPoint } from '@home/components/device-control/data-point'
import { entries, type PanelRow } from '../parts/panel-row'

export type Direction = 'open' | 'stop' | 'close'

/** The values that a cover's command point takes. */
export const commands: Record<Direction, number> = { open: 0, stop: 1, close: 2 }

export interface CoverKind {
  /** Data points of every cover that a device can have: command, position to move to, reported position. */
  covers(productId?: string): [command: number, position: number, reported: number][]
  openingLabel: string
  captions: Record<Direction, string>
  /** The user can name every cover. */
  isNamed?: boolean
  /** Positions count from open to closed. */
  isInverted?: boolean
  /** A button lights up even when the device turns out to be offline. */
  lightsFirst?: boolean
  /** The command point goes back to "stop" when the cover has come to rest. */
  reportsRest?: boolean
  /** Drawn as a curtain, with a word on its way while it moves. */
  isCurtain?: boolean
  /** Milliseconds that the open and close buttons stay lit. */
  litFor: number
  rows(read: ReadPoint, isGroup: boolean): PanelRow[]
}

const captions = { open: '打开', stop: '停止', close: '关闭' }

export const coverKinds: Record<string, CoverKind> = {
  curtain: {
    covers: () => [
      [1, 2, 2],
      [4, 5, 5],
    ],
    openingLabel: '当前开度',
    captions: { open: '开窗', stop: '暂停', close: '关窗' },
    isNamed: true,
    lightsFirst: true,
    reportsRest: true,
    isCurtain: true,
    litFor: 500,
    rows: () => [entries.timing, entries.setting],
  },
  motor: {
    covers: productId => [[1, 2, productId === '0ZVCT0000100' ? 2 : 3]],
    openingLabel: '当前开度｜',
    captions,
    isInverted: true,
    isCurtain: true,
    litFor: 500,
    rows: (_read, isGroup) => (isGroup ? [] : [entries.setting]),
  },
  opener: {
    covers: () => [[1, 2, 2]],
    openingLabel: '当前开度：',
    captions,
    lightsFirst: true,
    litFor: 1000,
    rows: read => [
      entries.alarm,
      { title: '电池电量', icon: 'panels/battery.png', value: `${read(3)?.value ?? 0}%` },
    ],
  },
}

export interface Cover {
  command: number
  /** The point that takes a position to move to. */
  position: number
  /** Percent; 100 is fully open. */
  opening: number
  range: [min: number, max: number]
  /** The point that carries the cover's name, where it has one. */
  named?: DataPoint
  isAtRest: boolean
}

/** The covers that the device's data points tell of. */
export function coversOf(kind: CoverKind, read: ReadPoint, productId?: string): Cover[] {
  const { isInverted, reportsRest } = kind
  return kind
    .covers(productId)
    .filter(dpids => dpids.some(read))
    .map(([command, position, reported]) => {
      const value = read(reported)?.value
      const known = Number(value ?? (isInverted ? 100 : 0))
      const point = read(command)
      return {
        command,
        position,
        opening: isInverted ? 100 - known : known,
        range: [read(position)?.min ?? 0, read(position)?.max ?? 100],
        named: kind.isNamed ? point : undefined,
        isAtRest: Boolean(reportsRest && Number(point?.value) === commands.stop),
      }
    })
}

/** The direction once the cover has got there. */
export const settle = (direction: Direction, opening: number): Direction =>
  (direction === 'open' && opening >= 100) || (direction === 'close' && opening <= 0) ? 'stop' : direction
