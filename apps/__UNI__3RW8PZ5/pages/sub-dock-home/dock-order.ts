import { defineStore } from 'pinia'
import { computed, toRefs } from 'vue'
import type { Menu } from '@estate/common/api/dock/dock'
import { persisted } from '@estate/store/persisted'
import { functionOf } from './menus'

export interface UsedMenu extends Menu {
  usageCount: number
  /** ISO time; at first that of storing. */
  lastUsedTime: string
}

const mostUsedFirst = (a: UsedMenu, b: UsedMenu) =>
  b.usageCount - a.usageCount || b.lastUsedTime.localeCompare(a.lastUsedTime)

/** The menus that each user was first offered in each project, and how often they open them. */
export const useMenuStore = defineStore('menu', () => {
  const state = persisted('menu-storage', {
    /** Telephone → project id → menus. */
    userMenus: {} as Record<string, Record<string, { menus: UsedMenu[] }>>,
    telephone: '',
    currentProjectId: '',
  })
  const menusOf = (telephone: string, projectId: string) =>
    state.userMenus[telephone]?.[projectId]?.menus ?? []
  const currentMenus = computed(() => menusOf(state.telephone, state.currentProjectId))

  return {
    ...toRefs(state),
    currentMenus,
    normalMenus: computed(() =>
      currentMenus.value.filter(({ menuId }) => functionOf(menuId)).sort(mostUsedFirst),
    ),
    setUserId: (telephone: string) => void (state.telephone = telephone),
    setCommunityId: (projectId: string) => void (state.currentProjectId = projectId),
    /** Keeps the first list that isn't empty. */
    initUserMenuData(telephone: string, projectId: string, menus: Menu[] = []) {
      if (!menus.length || menusOf(telephone, projectId).length) return
      const lastUsedTime = new Date().toISOString()
      const stored = menus.map(menu => ({ ...menu, usageCount: 1, lastUsedTime }))
      const projects = (state.userMenus[telephone] ??= {})
      projects[projectId] = { menus: stored }
    },
    recordMenuUsage(menuId: number) {
      const menu = currentMenus.value.find(menu => menu.menuId === menuId)
      if (!menu) return
      menu.usageCount++
      menu.lastUsedTime = new Date().toISOString()
    },
  }
})
