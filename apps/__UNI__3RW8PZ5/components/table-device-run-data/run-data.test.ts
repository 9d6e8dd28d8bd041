/*
 * Checks how readings are judged against their limits, how that judgement is recorded for an
 * inspection, and how judged rows are sorted and their limits written.
 */
import { expect, test } from 'vitest'
import type { CabinetMetric } from '@estate/common/api/work-order/work-order'
import { classifyRunData, classifySensorReading, thresholdText } from './run-data'

/**
 * A reading within its limits, unless a case overrides a field.
 */
const metric = (more: Partial<CabinetMetric>) =>
  ({ propertyName: '温度', onlineStatus: '在线', metrics: ['20', '30'], value: 25, ...more }) as CabinetMetric

// Limits themselves are normal: 20 and 30 pass, 19 and 31 do not. A single limit is an upper one,
// so 10 against 30 passes. A value of 0 is not judged.
test.each<[Partial<CabinetMetric>, string]>([
  [{ value: 31 }, '温度过高告警'],
  [{ value: 19 }, '温度过低告警'],
  [{ value: 20 }, '正常'],
  [{ value: 30 }, '正常'],
  [{ value: 10, metrics: ['30'] }, '正常'],
  [{ value: 0 }, '-'],
  [{ metrics: undefined }, '-'],
  [{ onlineStatus: '离线', value: 99 }, '离线'],
])('%o is judged as %s', (row, expected) => {
  expect(classifyRunData([metric(row)])[0]!.localCheckDesc).toBe(expected)
  const isAlarm = expected.endsWith('告警')
  expect(classifySensorReading(metric(row))).toMatchObject({
    itemResultType: isAlarm ? 2 : 1,
    itemResultDesc: isAlarm || expected === '正常' ? expected : '',
  })
})

// The offline row comes first; equal rows follow by name in descending order, so B stands before
// A.
test('rows stand by urgency, then by name', () => {
  const rows = [metric({ propertyName: 'A' }), metric({ propertyName: 'B' }), metric({ onlineStatus: '' })]
  expect(classifyRunData(rows).map(({ propertyName }) => propertyName)).toEqual(['温度', 'B', 'A'])
  expect(classifyRunData(undefined)).toEqual([])
  expect([{}, { metrics: ['30'] }, { metrics: undefined }].map(row => thresholdText(metric(row)))).toEqual([
    '[20,30]',
    '[30]',
    undefined,
  ])
})
