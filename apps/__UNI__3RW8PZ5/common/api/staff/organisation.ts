import type { PageQuery } from '../../../config/environment'
import { call, callPage } from '../call'

export interface Organisation {
  deptId: string
  name: string
  /** 1 = a service station. */
  isStation: number
  children?: Organisation[]
}

export interface FacilitySpace {
  facilitySpaceId: string
  name: string
  projectId?: string
  projectName?: string
}

export const getOrganisationTree = call<Organisation[]>('GET', '/admin/dept/orgProjectTree/:projectId', {
  inProject: true,
  empty: [],
})

export const getFacilitySpacePage = callPage<FacilitySpace, PageQuery & { orgId: string }>(
  'GET',
  '/app/projectfacilityspace/page',
)
