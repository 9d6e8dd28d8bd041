/*
 * Converts between a stored weather condition and the choice that a user edits. Humidity and haze
 * are picked from fixed levels, temperature is a free value with a comparison. The choice
 * remembers something for each kind, so one can look at another kind and return without loss.
 */
import { picture } from '@home/config/environment'
import { hazeLevelNames, humidityLevelNames, termTypeNames, weatherKeyNames } from '@home/config/labels'
import type { TermType, WeatherCondition } from '@home/store/scene-types'

export type WeatherKey = WeatherCondition['weatherKey']

interface Level {
  name: string
  weatherValue: number | string
  termType: TermType
}

const { dry, cozy, wet } = humidityLevelNames

/** What is chosen by its name, and how it is stored. */
export const weatherLevels: Record<WeatherKey, Level[]> = {
  temperature: [],
  humidity: [
    { name: dry, weatherValue: 40, termType: 'lt' },
    { name: cozy, weatherValue: 70, termType: 'lt' },
    { name: wet, weatherValue: 71, termType: 'gt' },
  ],
  pm: Object.values(hazeLevelNames).map(name => ({ name, weatherValue: name, termType: 'eq' })),
}

export type City = Pick<WeatherCondition, 'provinceName' | 'provinceCode' | 'cityName' | 'cityCode'>

/** What the user has chosen: of each kind's levels by position, of the temperature by value and comparison. */
export interface WeatherChoice {
  weatherKey: WeatherKey
  /**
   * The entry for temperature is there only to complete the record; its list of levels is empty.
   */
  levels: Record<WeatherKey, number>
  temperature: number | string
  termType: TermType
}

export function readWeather(condition: Partial<WeatherCondition> = {}): WeatherChoice {
  const { weatherKey = 'temperature', weatherValue = '0', termType = 'lt' } = condition
  // Compared as text, since a stored value may be the string '70' where the level has the number
  // 70. A value that matches no level gives -1, which becomes the first level below.
  const level = weatherLevels[weatherKey].findIndex(
    other => String(other.weatherValue) === String(weatherValue),
  )
  return {
    weatherKey,
    levels: { temperature: 0, humidity: 0, pm: 0, [weatherKey]: Math.max(level, 0) },
    temperature: weatherKey === 'temperature' ? weatherValue : '0',
    termType,
  }
}

/**
 * A level brings its own value and comparison, and the choice's termType is then ignored.
 * Temperature has no levels, so it falls back to the choice: -5 with gt reads 温度大于-5时.
 */
export function toWeatherCondition(choice: WeatherChoice, city: City): WeatherCondition {
  const { weatherKey, temperature } = choice
  const level = weatherLevels[weatherKey][choice.levels[weatherKey]]
  const { weatherValue, termType } = level ?? { weatherValue: temperature, termType: choice.termType }
  const text = level ? `为${level.name}` : `${termTypeNames[termType]}${temperature}`
  return {
    weatherKey,
    weatherValue,
    termType,
    conditionDescribe: `${weatherKeyNames[weatherKey]}${text}时`,
    imgUrl: picture('common/shiwaihuanjing-icon@2x.png'),
    ...city,
  }
}
