import { getRepairPositionTree, type PositionNode } from '@estate/common/api/work-order/work-order'
import { useMainStore } from '@estate/store/main'

/** The estate's places. A repair at home can be reported without them. */
export const newPositionTree = () => ({
  nodes: [] as PositionNode[],
  async load() {
    const answer = await getRepairPositionTree({ projectId: useMainStore().projectId })
    if (answer.success) this.nodes = answer.data
    return answer
  },
})

export type PositionTree = ReturnType<typeof newPositionTree>
