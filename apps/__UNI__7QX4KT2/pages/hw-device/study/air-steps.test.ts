import { expect, test } from 'vitest'
import { nextStep, powerOn, stepLabel, type AcStudyStep } from './air-steps'

test('an air conditioner is learned in 124 steps', () => {
  const steps: AcStudyStep[] = []
  for (let step: AcStudyStep | undefined = powerOn; step; step = nextStep(step)) steps.push(step)
  expect(steps).toHaveLength(124)
  const places = [0, 1, 15, 16, 60, 61, 121, 122, 123]
  expect(places.map(place => stepLabel(steps[place]!))).toEqual([
    '电源开',
    '制冷模式-风速自动-温度16℃',
    '制冷模式-风速自动-温度30℃',
    '制冷模式-风速低速-温度16℃',
    '制冷模式-风速高速-温度30℃',
    '制热模式-风速自动-温度16℃',
    '除湿模式-风速自动-温度16℃',
    '送风模式-风速自动-温度16℃',
    '电源关',
  ])
  // The cloud knows the steps by these texts.
  expect(JSON.stringify(steps[1])).toBe('{"power_switch":true,"mode":2,"temp_set":16,"fan_speed_enum":5}')
  expect(JSON.stringify(steps[61])).toBe('{"power_switch":true,"temp_set":16,"mode":3,"fan_speed_enum":5}')
})
