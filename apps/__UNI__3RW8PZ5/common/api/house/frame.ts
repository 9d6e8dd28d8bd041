import { callList } from '../call'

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

export const getFrameGroups = callList<FrameGroup>('GET /pmd/frame/groupFrame')

export const getFrameChildren = callList<FrameNode, { parentId: string }>(
  'GET /pmd/frame/list/puid/:parentId',
)
