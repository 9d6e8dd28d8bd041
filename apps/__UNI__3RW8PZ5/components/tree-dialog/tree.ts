import { isSame } from '@estate/utils/same'

interface Branch<Node> {
  children?: Node[]
}

/** The way from the top to each node, depth first. */
export const pathsOf = <Node extends Branch<Node>>(tree: Node[], above: Node[] = []): Node[][] =>
  tree.flatMap(node => {
    const path = [...above, node]
    return [path, ...pathsOf(node.children ?? [], path)]
  })

/** The way to the first node with the id; nothing where there is none. */
export const pathTo = <Node extends Branch<Node> & { id?: unknown }>(tree: Node[], id: unknown) =>
  pathsOf(tree).find(path => isSame(path.at(-1)!.id, id))

/** The first node of each level, down to one without children. */
export function firstLeaf<Node extends Branch<Node>>(tree: Node[]): Node | undefined {
  const [first] = tree
  return first?.children?.length ? firstLeaf(first.children) : first
}
