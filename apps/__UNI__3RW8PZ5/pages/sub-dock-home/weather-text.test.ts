import { expect, test } from 'vitest'
import { healthColour, weatherPicture, windText } from './weather-text'

test.each([
  ['晴', 6, 'sun'],
  ['晴', 18, 'moon'],
  ['雨', 5, 'rain'],
  ['沙尘', 12, 'wind'],
  [undefined, 12, 'wind'],
])('the picture of %s at %i', (weather, hour, name) => {
  expect(weatherPicture(weather, hour)).toBe(`common/icon_${name}.png`)
})

test('wind and air', () => {
  expect(['东南', '旋转风', '无风向'].map(windText)).toEqual(['东南风', '风向不定', '无风向'])
  expect(['优', '良好', '中', '差'].map(healthColour)).toEqual(['#0CC550', '#FFDF25', '#F43530', '#990000'])
})
