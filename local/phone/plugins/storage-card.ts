import { InOrder } from './in-order'

const minute = 60_000
const dayLength = 24 * 60 * minute

const digits = (time: number) => new Date(time).toLocaleString('sv').replace(/\D/g, '')

/** What a camera has recorded in the last weeks, and very much yesterday. */
function recordings(now = Date.now()) {
  const midnight = new Date(now).setHours(0, 0, 0, 0)
  return Array.from({ length: 20 }, (_, index) => 19 - index).flatMap(back => {
    const count = back === 1 ? 200 : back % 3 ? 0 : 12
    return Array.from({ length: count }, (_, index) => {
      const startTime = midnight - back * dayLength + index * Math.floor(dayLength / count) + minute
      return { startTime: String(startTime), stopTime: String(startTime + 95_000) }
    }).filter(({ stopTime }) => Number(stopTime) < now)
  })
}

/** The plugin "zanvo-smart-videoset": the storage card of a camera. */
export const storageCard = () =>
  new InOrder({
    scardstate: () => [{ status: 0 }],
    scardlist: ({ beginTime, endTime }) =>
      recordings().filter(({ startTime }) => {
        const moment = digits(Number(startTime))
        return beginTime <= moment && moment <= endTime
      }),
  })
