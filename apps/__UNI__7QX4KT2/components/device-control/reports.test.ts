/*
 * Checks which reports change a device record and which topic they come by. Each case puts one
 * report through the cloud merge and the LAN merge against the same record, whose timed points
 * stand at 100, and compares the values that come out.
 */
import { expect, test } from 'vitest'
import type { DeviceDetail } from '@home/store/types'
import { reportTopic, withCloudReport, withLanReport } from './reports'

/**
 * Point 2 has no timestamp and so counts as set at 0: a report of time 1 is already news for it.
 */
const detail = {
  deviceId: '7',
  productId: 'P',
  deviceType: '1',
  gatewayId: '3',
  gatewayProductId: 'GP',
  dpDetailBO: [
    { dpid: 1, property: 'switch_1', propertyName: '', value: false, timestamp: 100 },
    { dpid: 2, property: 'switch_2', propertyName: '', value: false },
  ],
  backlight: { dpid: 101, property: 'backlight_switch', propertyName: '', value: false, timestamp: 100 },
} as unknown as DeviceDetail

/**
 * The backlight comes last; undefined, the result of a report without news, passes through.
 */
const values = (result?: DeviceDetail) =>
  result && [...result.dpDetailBO!, result.backlight!].map(({ value }) => value)

test.each([
  ['newer', { 1: true }, 101, [true, false, false], [true, false, false]],
  ['of the same time', { 1: true }, 100, undefined, [true, false, false]],
  ['older', { 1: true }, 99, undefined, undefined],
  ['for a point without a time', { 2: true }, 1, [false, true, false], [false, true, false]],
  ['for the backlight', { 101: true }, 101, [false, false, true], [false, false, true]],
  ['with an unknown point among others', { 55: 1, 1: true }, 101, [true, false, false], [true, false, false]],
  ['without anything', undefined, 101, undefined, undefined],
])('a report %s', (_name, params, time, byCloud, byLan) => {
  const report = { params: params as Record<string, boolean> | undefined, time }
  expect(values(withCloudReport(detail, report))).toEqual(byCloud)
  expect(values(withLanReport(detail, report))).toEqual(byLan)
  // All cases share this record, so a merge has to copy it and not write into it.
  expect(values(detail)).toEqual([false, false, false])
})

test('the report topic follows the kind of device', () => {
  expect(reportTopic(detail)).toBe('/GP/3/child/7/properties/report')
  expect(reportTopic({ ...detail, deviceType: '2' })).toBe('/P/7/properties/report')
  expect(reportTopic({ ...detail, deviceType: '0' })).toBe('')
})
