import type { HouseRelation } from '@estate/common/api/house/house'

/** Length of a house's code → that of the code of its unit, with which it begins. */
const unitLengths: Record<number, number> = { 8: 4, 10: 6, 12: 8 }

/** The user's house code in the building unit that a station serves; empty when they live in another. */
export const roomAt = (entityCode = '', houses: HouseRelation[]) =>
  houses.find(
    ({ houseCode = '' }) =>
      entityCode && houseCode.slice(0, unitLengths[houseCode.length] ?? 0) === entityCode,
  )?.houseCode ?? ''
