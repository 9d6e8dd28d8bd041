/*
 * Tries both words at the edges of their ranges: 34 misses the 35 that '炎热' needs, and 60 percent
 * is already '潮湿'.
 */
import { expect, test } from 'vitest'
import { getHumidityWord, getTemperatureWord } from './climate-words'

test.each([
  [38, '酷热'],
  [35, '炎热'],
  [34, '闷热'],
  [27, '温暖'],
  [9, '凉爽'],
  [-9, '寒冷'],
  [-10, '严寒'],
  [NaN, ''],
])('%s °C', (degrees, word) => expect(getTemperatureWord(degrees)).toBe(word))

test.each([
  [29, '干燥'],
  [30, '适中'],
  [59, '适中'],
  [60, '潮湿'],
  [NaN, undefined],
])('%s %% humidity', (percent, word) => expect(getHumidityWord(percent)).toBe(word))
