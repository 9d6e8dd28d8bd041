import { call } from '../call'

/** One building. */
export interface FrameGroup {
  groupFrameName?: string
  /** The node whose children are the building's units. */
  substratumGroupId: string
}

/** A unit, whose children are its houses; or a house, whose id is the `houseId`. */
export interface FrameNode {
  entityId: string
  entityName?: string
}

export const getFrameGroups = call<FrameGroup[]>('GET', '/pmd/frame/groupFrame', { empty: [] })

export const getFrameChildren = call<FrameNode[], { parentId: string }>(
  'GET',
  '/pmd/frame/list/puid/:parentId',
  { empty: [] },
)
