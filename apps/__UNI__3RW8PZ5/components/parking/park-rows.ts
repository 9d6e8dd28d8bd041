import type { CarRecord } from '../../common/api/car/car'
import { parkPlaceTypeText } from '../../common/api/car/parking'
import type { Row } from '../record/rows'

/** Where a car parks, up to the number of its place. */
export const parkRows: Row<Pick<CarRecord, 'parkName' | 'relType' | 'parkRegionName'>>[] = [
  ['车场', ({ parkName }) => parkName],
  ['车位类型', ({ relType }) => parkPlaceTypeText(relType)],
  ['车位地址', ({ parkRegionName }) => parkRegionName],
]
