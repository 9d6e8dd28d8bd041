/** Weather → its picture by day and by night. */
const pictures: Record<string, [day: string, night?: string]> = {
  晴: ['sun', 'moon'],
  多云: ['cloudy_sun', 'cloudy_moon'],
  阴: ['cloudy'],
  雾: ['fog_sun', 'fog_moon'],
  雨: ['rain'],
  雷阵雨: ['rain_thunder'],
  雪: ['snow'],
  雨夹雪: ['rain_snow'],
}

const isDaytime = (hour: number) => hour >= 6 && hour < 18

export function weatherPicture(weather = '', hour = new Date().getHours()) {
  const [day, night = day] = pictures[weather] ?? ['wind']
  return `common/icon_${isDaytime(hour) ? day : night}.png`
}

export function windText(direction: string) {
  if (direction.includes('旋转')) return '风向不定'
  return direction.includes('无风向') ? '无风向' : `${direction}风`
}

export const healthColour = (value: string) =>
  value.includes('优')
    ? '#0CC550'
    : value.includes('良')
      ? '#FFDF25'
      : value.includes('中')
        ? '#F43530'
        : '#990000'
