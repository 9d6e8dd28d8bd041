import { computed, ref, shallowRef } from 'vue'
import type { ServiceTypeNode } from '@estate/common/api/work-order/work-order'
import { firstLeaf, pathTo } from '../tree-dialog/tree'

export interface ServiceTypeInfo {
  /** Empty when nothing is chosen. */
  id: string
  /** The names from the top down to the node, joined by "-". */
  name: string
  selectInfo?: ServiceTypeNode
}

const nameOf = ({ serviceTypeName, serviceName }: ServiceTypeNode) => serviceTypeName || serviceName

/** A service type chosen from a tree. */
export function usePropertyServiceType() {
  const serviceTypeTree = shallowRef<ServiceTypeNode[]>([])
  const id = ref('')

  const serviceTypeInfo = computed((): ServiceTypeInfo => {
    if (!id.value) return { id: '', name: '', selectInfo: {} }
    const path = pathTo(serviceTypeTree.value, id.value)
    return { id: id.value, name: path?.map(nameOf).join('-') ?? '', selectInfo: path?.at(-1) }
  })

  return {
    serviceTypeTree,
    serviceTypeInfo,
    /** An empty tree changes nothing. */
    initServiceType(tree: ServiceTypeNode[] | undefined, selectFirst = true) {
      if (!tree?.length) return
      serviceTypeTree.value = tree
      id.value = (selectFirst && firstLeaf(tree)?.id) || ''
    },
    setSelectById(wanted?: string) {
      if (wanted && serviceTypeTree.value.length) id.value = wanted
    },
    clear() {
      id.value = ''
    },
  }
}
