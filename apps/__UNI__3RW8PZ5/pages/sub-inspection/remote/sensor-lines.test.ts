/*
 * Runs one list of three rooms through `sensorChips` and `roomLines`. The first test checks the
 * count of each chip, the second the order of the lines with only room A open.
 */
import { expect, test } from 'vitest'
import { roomLines, sensorChips } from './sensor-lines'

const entry = (sensorNo: string, itemCheckResult: number | string) => ({ sensorNo, itemCheckResult })
const rooms = [
  {
    facilitySpaceName: 'A',
    picture: 'a.png',
    sensorCheckVoList: [entry('1', 1), entry('2', '2'), entry('', 2)],
  },
  { facilitySpaceName: 'B', sensorCheckVoList: [entry('3', 3)] },
  { facilitySpaceName: 'C', sensorCheckVoList: [] },
]

// The entry without a number has result 2, so the third chip counts 2 although filter 2 below
// lists a single sensor.
test('the filter counts every entry', () => {
  expect(sensorChips(rooms).map(({ count }) => count)).toEqual([4, 1, 2, 1])
})

// B and C are closed and give just their room line; C has no sensors and so appears under filter 0
// alone.
test.each([
  [0, ['A', '1', '2', 'a.png', 'B', 'C']],
  [2, ['A', '2', 'a.png']],
  [3, ['B']],
])('filter %i', (type, expected) => {
  const lines = roomLines(rooms, type, new Set([rooms[0]!]))
  expect(
    lines.map(line =>
      line.kind === 'room'
        ? line.room.facilitySpaceName
        : line.kind === 'sensor'
          ? line.sensor.sensorNo
          : line.picture,
    ),
  ).toEqual(expected)
})
