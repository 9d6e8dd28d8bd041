import { computed, reactive, ref, watch } from 'vue'

/** The chosen values with this one added or, if it was among them, taken out. */
export const toggled = <Value>(chosen: Value[], value: Value) =>
  chosen.includes(value) ? chosen.filter(other => other !== value) : [...chosen, value]

/**
 * The rows of a list that the user has marked, for an action on all of them. While `isAll` is on, rows that arrive
 * later are marked as well. A reload leaves no other row marked.
 */
export function createSelection<Row>(rows: () => Row[], idOf: (row: Row) => unknown) {
  const isAll = ref(false)
  /** Rows that differ from `isAll`. */
  const others = reactive(new Set<unknown>())
  const isMarked = (row: Row) => isAll.value !== others.has(idOf(row))

  function markAll(isOn: boolean) {
    isAll.value = isOn
    others.clear()
  }
  watch(rows, () => others.clear(), { flush: 'sync' })

  return {
    isAll,
    isMarked,
    marked: computed(() => rows().filter(isMarked)),
    toggle(row: Row) {
      const id = idOf(row)
      if (!others.delete(id)) others.add(id)
    },
    markAll,
  }
}
