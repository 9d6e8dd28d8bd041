/*
 * Builds data points from a plain map and checks how they are split into channels and what each
 * one shows.
 */
import { expect, it } from 'vitest'
import type { DataPoint } from '@home/store/types'
import { dimmerChannels } from './dimmer-channels'

const points = (values: Record<number, number | boolean>) =>
  Object.entries(values).map(([dpid, value]) => ({ dpid: Number(dpid), value }) as DataPoint)

const shown = (values: Record<number, number | boolean>) =>
  dimmerChannels(points(values)).map(channel => [
    channel.switch.dpid,
    channel.brightness,
    channel.temperature,
    Boolean(channel.temperaturePoint),
  ])

it('cuts the channels out of the data points', () => {
  expect(shown({ 1: true, 2: 60, 24: 400, 7: true, 8: 35 })).toEqual([
    [1, 60, 400, true],
    [7, 35, 0, false],
  ])
  // Without its switch, point 1, the first channel is dropped altogether.
  expect(shown({ 7: true, 8: 35 })).toEqual([[7, 35, 0, false]])
})

// The stored 60 and 400 give way to 1 and 0, yet the temperature point is still found.
it('shows a channel that is off at the low end', () => {
  expect(shown({ 1: false, 2: 60, 24: 400 })).toEqual([[1, 1, 0, true]])
})
