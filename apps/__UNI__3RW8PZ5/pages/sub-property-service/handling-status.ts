/** By value: codes come as numbers or texts. */
export const isIn =
  (...statuses: string[]) =>
  ({ status }: { status: string }) =>
    statuses.includes(String(status))

export const isDone = isIn('2')
export const hasHandler = isIn('1', '2')

/** What staff see of a complaint or an old repair. */
export const handlingStamp = ({ status }: { status: string }) =>
  ({
    0: 'common/icon_label_pending_orders_red.png',
    1: 'common/icon_label_wait_complete_blue.png',
    2: 'common/icon_label_completed_green.png',
  })[status]

export const present = (...paths: (string | undefined)[]) => paths.filter(path => path) as string[]
