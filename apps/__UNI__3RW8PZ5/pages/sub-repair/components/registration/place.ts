import type { PositionNode } from '@estate/common/api/work-order/work-order'
import { pathTo } from '@estate/components/tree-dialog/tree'

export interface Place {
  id: string
  name: string
}

/** Where a repair is: in a house or in a public area. Each choice stays while the other one is shown. */
export interface PlaceForm {
  isHouse: boolean
  house: Place
  area: Place
}

export const noPlace: Place = { id: '', name: '' }

export const placeOf = ({ isHouse, house, area }: PlaceForm) => (isHouse ? house : area)

/** The tops of the tree are no places: all public areas, and all buildings. */
export const isTreeTop = ({ id }: Place) => ['regionRoot', 'frameRoot'].includes(id)
export const noTreeTop = '报事位置不能选择区域/建筑！'

/** The last node of a way down the tree. */
export const placeAt = (path: PositionNode[]): Place => ({
  id: path.at(-1)!.id,
  name: path.map(({ name }) => name).join('-'),
})

/** A place that another page has named by its id. */
export function knownPlace(tree: PositionNode[], id?: string): Place {
  const path = id ? pathTo(tree, id) : undefined
  return path
    ? { id: path.at(-1)!.id, name: path.map(node => node.serviceTypeName || node.name).join('-') }
    : noPlace
}
