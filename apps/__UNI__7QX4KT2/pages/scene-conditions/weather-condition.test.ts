/*
 * Checks that stored weather conditions come back the same after being read into a choice and
 * written again, and that switching the kind of weather doesn't disturb the others.
 */
import { expect, test } from 'vitest'
import type { WeatherCondition } from '@home/store/scene-types'
import { readWeather, toWeatherCondition, type WeatherKey } from './weather-condition'

const city = { provinceName: '广东省', provinceCode: '44', cityName: '深圳市', cityCode: '4403' }

// Humidity covers levels found by their value, pm a level whose value is its name, and temperature
// a bare number whose text is built from the comparison.
test.each<[Pick<WeatherCondition, 'weatherKey' | 'weatherValue' | 'termType'>, text: string]>([
  [{ weatherKey: 'humidity', weatherValue: 71, termType: 'gt' }, '湿度为潮湿时'],
  [{ weatherKey: 'humidity', weatherValue: 70, termType: 'lt' }, '湿度为舒适时'],
  [{ weatherKey: 'pm', weatherValue: '重度霾', termType: 'eq' }, 'PM2.5为重度霾时'],
  [{ weatherKey: 'temperature', weatherValue: -5, termType: 'gt' }, '温度大于-5时'],
])('%o is read and written unchanged', (stored, conditionDescribe) =>
  expect(toWeatherCondition(readWeather(stored), city)).toMatchObject({
    ...stored,
    ...city,
    conditionDescribe,
  }),
)

test('a look at another kind of weather finds it untouched, and leaves the choice as it was', () => {
  const choice = readWeather({ weatherKey: 'humidity', weatherValue: '70', termType: 'lt' })
  // Changes only the kind in a copy of the choice. Kinds not yet touched give their defaults, '0'
  // and the first haze level, and humidity keeps its 70.
  const valueOf = (weatherKey: WeatherKey) => toWeatherCondition({ ...choice, weatherKey }, city).weatherValue
  expect((['temperature', 'pm', 'humidity'] as const).map(valueOf)).toEqual(['0', '霾', 70])
})
