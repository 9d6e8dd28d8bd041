/** The lowest whole degree of each word, warmest first. */
const temperatureWords: [degrees: number, word: string][] = [
  [38, '酷热'],
  [35, '炎热'],
  [28, '闷热'],
  [10, '温暖'],
  [0, '凉爽'],
  [-9, '寒冷'],
]

/** How a whole number of degrees Celsius feels; the empty text for what is no number. */
export function getTemperatureWord(degrees = 0): string {
  const word = temperatureWords.find(([lowest]) => degrees >= lowest)?.[1]
  return word ?? (degrees <= -10 ? '严寒' : '')
}

/** How a whole percentage of humidity feels. */
export function getHumidityWord(percent = 0): string | undefined {
  if (Number.isNaN(percent)) return undefined
  if (percent < 30) return '干燥'
  return percent < 60 ? '适中' : '潮湿'
}
