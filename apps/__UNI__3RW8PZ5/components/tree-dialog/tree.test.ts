/*
 * Checks the walk through a small tree: the order of all paths, the search by id, where 3 and '3'
 * find the same node, and the descent to the first leaf.
 */
import { expect, test } from 'vitest'
import { firstLeaf, pathsOf, pathTo } from './tree'

interface Node {
  id: number
  children?: Node[]
}
const tree: Node[] = [
  {
    id: 1,
    children: [
      { id: 2, children: [{ id: 3 }] },
      { id: 4, children: [] },
    ],
  },
  { id: 5 },
]
const ids = (path?: Node[]) => path?.map(({ id }) => id).join('-')

test('the way to a node', () => {
  expect(pathsOf(tree).map(ids)).toEqual(['1', '1-2', '1-2-3', '1-4', '5'])
  expect([3, '3', 6, undefined].map(id => ids(pathTo(tree, id)))).toEqual([
    '1-2-3',
    '1-2-3',
    undefined,
    undefined,
  ])
  expect([firstLeaf(tree)?.id, firstLeaf([])]).toEqual([3, undefined])
})
