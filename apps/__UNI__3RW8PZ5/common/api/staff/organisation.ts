/*
 * Loads the organisation tree of the current project in one piece, and the facility spaces of one
 * organisation page by page. Screens can mix both kinds of row, since the type guard tells them
 * apart by a filled `facilitySpaceId`.
 */
import type { PageQuery } from '@estate/config/environment'
import { callList, callPage } from '../call'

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

/** An organisation may have the field, too, and nothing in it. */
export const isFacilitySpace = <Space extends FacilitySpace>(row: Organisation | Space): row is Space =>
  'facilitySpaceId' in row && !!row.facilitySpaceId

export const getOrganisationTree = callList<Organisation>('GET /admin/dept/orgProjectTree/:projectId', {
  inProject: true,
})

export const getFacilitySpacePage = callPage<FacilitySpace, PageQuery & { orgId: string }>(
  'GET /app/projectfacilityspace/page',
)
