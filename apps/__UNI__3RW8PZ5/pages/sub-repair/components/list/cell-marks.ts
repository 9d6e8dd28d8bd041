/*
 * Works out the marks on a work order's card from the order alone: the icon of its type, the icon
 * of its tag, whether it is urgent, and its buttons with their names. The functions share no
 * changing state. Codes may come as numbers or as strings, so the comparisons convert them first.
 */
import { workOrderButtonTable } from '@estate/components/work-order/buttons'
import { tableTagIcon } from '@estate/components/work-order/labels'
import { WorkOrderNodeKey as Key, type WorkOrder } from '@estate/common/api/work-order/work-order'

const typeIcons: Record<string, string | undefined> = {
  1: 'common/icon_wy_order_type_repair.png',
  2: 'common/icon_order_type_device.png',
  3: 'common/icon_order_type_save.png',
  4: 'common/icon_order_type_local.png',
  5: 'common/icon_order_type_patrol.png',
}

/**
 * A type 4 order with inspectType 2 is the one case that needs two fields; other orders of type 4
 * keep the icon of the table.
 */
export const typeIcon = ({ workOrderType, inspectType }: WorkOrder) =>
  String(workOrderType) === '4' && Number(inspectType) === 2
    ? 'common/icon_order_type_remote.png'
    : typeIcons[workOrderType]

/** Repairs are suspended, plans are missed; both can be late. */
export const tagIcon = ({ workOrderType, tableTag = '' }: WorkOrder) =>
  String(tableTag) === (Number(workOrderType) <= 2 ? '3' : '0') ? undefined : tableTagIcon[tableTag]

export const isUrgent = ({ wyLabelStatus, gradeSort }: WorkOrder) =>
  ['3', '4'].includes(String(wyLabelStatus)) && Number(gradeSort) === 2

/** The card has room for two buttons; with more the user has to open the order. */
export function cellButtons({ buttons = [], workOrderType }: WorkOrder) {
  if (buttons.length > 2) return []
  const isPatrol = String(workOrderType) === '5'
  // Only names that differ on a card stand here. An undefined one falls through to the common
  // button table, as FINISH does for everything but patrols.
  const names: Record<string, string | undefined> = {
    [Key.DISPATCH]: '分派',
    [Key.REDISPATCH]: '分派',
    [Key.FINISH]: isPatrol ? '完成巡更' : undefined,
  }
  return buttons.map(key => ({ key, name: names[key] ?? workOrderButtonTable[Number(key)]?.[0] }))
}
