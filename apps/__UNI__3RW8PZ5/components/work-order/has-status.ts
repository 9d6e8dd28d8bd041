/**
 * Compares the order's status as a number, so a status sent as "5" matches 5, while a missing one
 * turns into NaN and matches no ordinary code.
 */
export const hasStatus =
  (...statuses: number[]) =>
  (order: { workOrderStatus?: number | string }) =>
    statuses.includes(Number(order.workOrderStatus))
