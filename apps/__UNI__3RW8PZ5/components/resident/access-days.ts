import { permanentExpTime } from '@estate/common/dictionaries'
import { dayOf } from '@platform/dates'

export const today = () => dayOf(Date.now())

/** The end of the tenth year after this one: as far as the day pickers reach. */
export const lastDay = () => `${new Date().getFullYear() + 10}-12-31`

export const startOf = (day: string) => `${day} 00:00:00`
export const endOf = (day: string) => `${day} 23:59:59`

/** From when to when somebody can pass; without a last day, for good. */
export const accessTimes = (firstDay: string, endDay?: string) => ({
  effTime: startOf(firstDay),
  expTime: endDay ? endOf(endDay) : permanentExpTime,
  permissionValidityType: endDay ? ('1' as const) : ('0' as const),
})
