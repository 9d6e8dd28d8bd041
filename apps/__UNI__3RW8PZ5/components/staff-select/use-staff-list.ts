/*
 * Loads the departments with their staff and keeps the filters that narrow them. Starting fetches
 * the user's own group and both menus first, because the preselected post and the unfolded
 * department depend on them, and then the tree. Each search or menu choice changes the shared
 * filter state and loads the tree again from it. An answer that is no longer the latest is dropped
 * before it changes what is shown.
 */
import { usePage } from '@platform/page'
import { computed, ref, shallowRef } from 'vue'
import {
  getAssigneeTree,
  getDepartments,
  getOwnGroup,
  getPostTypes,
  type OwnGroup,
} from '@estate/common/api/staff/assignees'
import { arrangeDepartments, handsToOwnStaff, type SelectType, type StaffDepartment } from './staff-rules'

export interface StaffFilterMenu {
  /** Field of the filter that the menu sets. */
  type: 'departmentId' | 'position'
  selectName: string
  selectIndex: number
  data: { id: string; name: string }[]
}

/**
 * Stands first in both menus; its id is not sent, since chosenId treats index 0 as no choice.
 */
const all = { id: '-1', name: '全部' }

/** The departments with the staff whom the user may choose, and what filters them. */
export function useStaffList(type: SelectType) {
  const page = usePage()
  const latest = page.latest()
  const allRuleList = ref<StaffFilterMenu[]>([])
  /** Nothing until the first answer. */
  const departments = ref<StaffDepartment[]>()
  /** Number of the answer that is shown. */
  const answer = ref(0)
  const retry = shallowRef<() => void>()
  const staffName = ref('')
  // Not reactive: it is set by loadMenus and read when a tree arrives.
  let user: OwnGroup | undefined

  // Index -1 (untouched) and 0 (all) both give null; index 2 gives the id of the second real row.
  const chosenId = ({ selectIndex, data }: StaffFilterMenu) =>
    selectIndex > 0 ? data[selectIndex]!.id : null
  const isFiltered = computed(() => !!staffName.value || allRuleList.value.some(chosenId))

  function choose(menu: StaffFilterMenu, index: number) {
    menu.selectIndex = index
    menu.selectName = menu.data[index]!.name
  }

  async function loadMenus() {
    const [own, depts, posts] = await Promise.all([getOwnGroup(), getDepartments(), getPostTypes()])
    user = own.data ?? undefined
    const departmentRows = (depts.data ?? []).map(({ deptId, name }) => ({ id: deptId, name }))
    const postRows = (posts.data ?? []).map(({ value, label }) => ({ id: value, name: label }))
    allRuleList.value = [
      { type: 'departmentId', selectName: '全部部门', selectIndex: -1, data: [all, ...departmentRows] },
      { type: 'position', selectName: '全部岗位类型', selectIndex: -1, data: [all, ...postRows] },
    ]
    const postMenu = allRuleList.value[1]!
    const general = postMenu.data.findIndex(({ name }) => name === '普通员工')
    // Index 0 is the row for all and -1 means not found, so only a positive index is a real post.
    // This choice already makes isFiltered true.
    if (user && handsToOwnStaff(user, type) && general > 0) choose(postMenu, general)
  }

  // Leaving opensOwn out makes the folding follow the filter; passing true or false overrides
  // that.
  async function loadTree(isLatest: () => boolean, opensOwn?: boolean) {
    const { success, data } = await getAssigneeTree({
      ...Object.fromEntries(allRuleList.value.map(menu => [menu.type, chosenId(menu)])),
      staffName: staffName.value || null,
      state: null,
    })
    if (!isLatest()) return
    // Without a user, the menus step has to run again too; otherwise repeating the tree request is
    // enough and keeps the filters.
    retry.value = success ? undefined : user ? reload : start
    answer.value++
    departments.value = arrangeDepartments(data?.projectStaff?.[0]?.children ?? [], user ?? { staffId: '' }, {
      isFiltered: isFiltered.value,
      opensOwn,
    })
  }

  // One isLatest spans both steps, so a start that was overtaken while the menus loaded requests
  // no tree. It passes a definite boolean, or the preselected post would unfold every department.
  function start() {
    const isLatest = latest()
    return page.loading(async () => {
      await loadMenus()
      if (isLatest()) await loadTree(isLatest, !!user && handsToOwnStaff(user, type))
    })
  }

  const reload = () => page.loading(loadTree(latest()))
  start()

  return {
    allRuleList,
    departments,
    answer,
    retry,
    isFiltered,
    search(text: string) {
      staffName.value = text
      return reload()
    },
    filterBy(menu: StaffFilterMenu, index: number) {
      choose(menu, index)
      return reload()
    },
  }
}
