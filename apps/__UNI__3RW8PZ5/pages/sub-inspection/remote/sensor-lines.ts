import type { RoomCheckReport, SensorCheckEntry } from '@estate/common/api/equipment/remote-inspection'
import { SensorCheckStatus } from '@estate/common/dictionaries'

const { ALL, NORMAL, ABNORMAL, OFFLINE } = SensorCheckStatus

const blue = '#4C8FEC'
const states: Record<number, [text: string, colour: string]> = {
  [NORMAL]: ['正常', blue],
  [ABNORMAL]: ['告警', '#F26B6B'],
  [OFFLINE]: ['离线', '#B2B2B2'],
}
export const stateOf = ({ itemCheckResult }: SensorCheckEntry) =>
  states[Number(itemCheckResult)] ?? ['', blue]

/** One choice of a filter, with how much it would leave. */
export interface StatusChip {
  name: string
  type: number
  count: number
  isError?: boolean
}

const sensorsOf = ({ sensorCheckVoList }: RoomCheckReport) => sensorCheckVoList
const isOf = (type: number) => (entry: SensorCheckEntry) =>
  type === ALL || Number(entry.itemCheckResult) === type

export const sensorChips = (rooms: RoomCheckReport[]): StatusChip[] =>
  [
    { name: '全部', type: ALL },
    { name: '正常', type: NORMAL },
    { name: '告警', type: ABNORMAL, isError: true },
    { name: '离线', type: OFFLINE },
  ].map(chip => ({ ...chip, count: rooms.flatMap(sensorsOf).filter(isOf(chip.type)).length }))

/** A line of the list of rooms: the room itself, one of its sensors, or its picture. */
export type RoomLine =
  | { kind: 'room'; room: RoomCheckReport; isOpen: boolean }
  | { kind: 'sensor'; sensor: SensorCheckEntry }
  | { kind: 'picture'; picture: string }

/** Rooms with what the filter leaves of them; without a filter also those that have no sensors. */
export function roomLines(rooms: RoomCheckReport[], type: number, open: Set<RoomCheckReport>): RoomLine[] {
  return rooms.flatMap((room): RoomLine[] => {
    const sensors = sensorsOf(room).filter(isOf(type))
    if (type !== ALL && !sensors.length) return []
    const isOpen = open.has(room)
    if (!isOpen) return [{ kind: 'room', room, isOpen }]
    return [
      { kind: 'room', room, isOpen },
      // An entry without a number is no sensor.
      ...sensors.filter(({ sensorNo }) => sensorNo).map(sensor => ({ kind: 'sensor' as const, sensor })),
      ...(room.picture ? [{ kind: 'picture' as const, picture: room.picture }] : []),
    ]
  })
}
