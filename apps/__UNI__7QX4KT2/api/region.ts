import { callList } from './call'

export interface Region {
  name: string
  adCode: string
}

/** The provinces, or the cities of the province with this code. */
export const getRegionList = callList<Region, { code?: string }>('GET /space/v1/region/list')
