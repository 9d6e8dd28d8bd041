import { expect, test } from 'vitest'
import type { DpControls } from '@home/store/types'
import { dataPoints } from './tables/data-points'
import { nextStep } from './motors'
import type { Device } from './world'

test.each<[component: string, write: DpControls, atRest: DpControls]>([
  ['curtain-page', { 1: 0 }, { 1: 1, 2: 100 }],
  ['curtain-page', { 1: 2 }, { 1: 1, 2: 0 }],
  ['curtain-page', { 1: 1 }, { 1: 1, 2: 70 }],
  ['curtain-page', { 2: 45 }, { 1: 1, 2: 45 }],
  ['curtainmotor-page', { 1: 2 }, { 1: 1, 2: 100, 3: 100 }],
  ['curtainmotor-page', { 2: 80 }, { 1: 1, 2: 80, 3: 80 }],
  ['clothes-drying-rack-page', { 2: 1 }, { 2: 2, 3: 100 }],
  ['canelswitch-page', { 1: true }, { 1: true }],
])('the motors of %s come to rest after %o', (component, write, atRest) => {
  const device = { component, points: dataPoints({ component, productId: '' }) } as Device
  const set = (values: DpControls) =>
    device.points.forEach(point => (point.value = values[point.dpid] ?? point.value))
  set(write)
  for (let step, count = 0; (step = nextStep(device)); count++) {
    set(step)
    expect(count).toBeLessThan(20)
  }
  expect(device.points).toEqual(
    expect.arrayContaining(
      Object.entries(atRest).map(([dpid, value]) => expect.objectContaining({ dpid: Number(dpid), value })),
    ),
  )
})
