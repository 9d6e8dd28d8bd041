import type { FrameNode } from '@estate/common/api/house/frame'
import type { HouseRelation } from '@estate/common/api/house/house'
import { isSame } from '@estate/utils/same'

/** Nobody applies for a house in which they live, or twice. */
export function refusalOf({ entityId }: FrameNode, relations: HouseRelation[]): string | undefined {
  const status = relations
    .filter(({ houseId }) => isSame(houseId, entityId))
    .map(({ auditStatus }) => String(auditStatus))
    .find(status => status === '1' || status === '2')
  return status && (status === '2' ? '已在此房屋中' : '请勿重复申请')
}

const forms = ['h-add-house', 'h-bind-home']

/** How far below the top page the nearest form lies; without one, the bottom page. */
export function stepsToForm(routes: string[]): number {
  const form = routes.findLastIndex(route => forms.includes(route.split('/').pop()!))
  return routes.length - 1 - Math.max(0, form)
}
