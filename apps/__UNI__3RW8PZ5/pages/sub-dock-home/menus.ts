import type { Menu } from '@estate/common/api/dock/dock'

/** The server's menus that the start page knows: what they open, and their picture. */
const functions: Record<number, { page: string; icon: string }> = {
  27: { page: 'h-my-house', icon: 'my_house' },
  43: { page: 'h-add-house-member', icon: 'add_member' },
  102: { page: 'h-intercom-activate', icon: 'open_talk' },
  42: { page: 'h-monitor-device-list', icon: 'door_look' },
  79: { page: 'h-message-notification', icon: 'message' },
}

export const functionOf = (menuId: number) => functions[menuId]

/** Without `menus`: what the user opens most. */
export const menuTabs: { name: string; menus?: number[] }[] = [
  { name: '常用功能' },
  { name: '我的房屋', menus: [27, 43] },
  { name: '认证登记', menus: [102, 42] },
  { name: '更多功能', menus: [79] },
]

/** Groups of the server's tree whose menus belong on the start page. */
const ownerGroups = [1, 2, 3, 50, 76]

export const ownerMenus = (tree: Menu[]) =>
  tree.filter(({ menuId }) => ownerGroups.includes(menuId)).flatMap(({ children }) => children ?? [])
