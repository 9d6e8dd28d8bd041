/**
 * Builds the two-level menu and holds the weather by city code. A node without children gets an
 * empty list, so the tree can be walked without checks.
 */
const menu = (menuId: number, name: string, children: object[] = []) => ({ menuId, name, children })

/**
 * Tell entries apart by id: 1 and 27 share a name.
 */
export const menuTree = [
  menu(1, '我的房屋', [menu(27, '我的房屋'), menu(43, '添加成员')]),
  menu(2, '认证登记', [menu(102, '开通对讲'), menu(42, '门禁监控')]),
  menu(3, '更多功能', [menu(79, '消息通知')]),
  menu(9, '物业报修', [menu(91, '报修')]),
]

/** By city code. */
export const weatherRows: Record<
  string,
  [weather: string, detail: string, temperature: string, windDirect: string, humidity: string]
> = {
  350200: ['多云', '多云转晴', '26', '东南', '68'],
  350100: ['雨', '小雨', '21', '无风向', '92'],
  330100: ['晴', '晴', '18', '旋转风', '50'],
}
