import { call } from './call'

export interface Region {
  name: string
  adCode: string
}

/** The provinces, or the cities of the province with this code. */
export const getRegionList = call<Region[], { code?: string }>('GET', '/space/v1/region/list', { empty: [] })
