import type { CarRecord } from '@estate/common/api/car/car'
import type { Row } from '../record/rows'

/** Name of a type of places. */
export const parkPlaceTypeText = (relType?: string | number) =>
  ({ 0: '公共', 1: '自有' })[String(relType)] ?? '租赁'

/** Where a car parks, up to the number of its place. */
export const parkRows: Row<Pick<CarRecord, 'parkName' | 'relType' | 'parkRegionName'>>[] = [
  ['车场', ({ parkName }) => parkName],
  ['车位类型', ({ relType }) => parkPlaceTypeText(relType)],
  ['车位地址', ({ parkRegionName }) => parkRegionName],
]
