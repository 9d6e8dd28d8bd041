/** What is looked at at a point. */
export interface MarkItem {
  text: string
  isAbnormal: boolean
}

export interface MarkGroup {
  name: string
  items: MarkItem[]
}

export const isAllAbnormal = ({ items }: MarkGroup) => items.every(({ isAbnormal }) => isAbnormal)

export const hasAbnormal = (groups: MarkGroup[]) =>
  groups.some(({ items }) => items.some(({ isAbnormal }) => isAbnormal))

/** Marks every item abnormal, or none if they all were. */
export function toggleAll(group: MarkGroup) {
  const isAbnormal = !isAllAbnormal(group)
  for (const item of group.items) item.isAbnormal = isAbnormal
}
