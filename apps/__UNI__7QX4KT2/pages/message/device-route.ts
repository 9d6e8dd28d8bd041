const routes = [
  ['IPC00', 'ipc-detail'],
  ['GW00', 'getway-detail'],
  ['GW01', 'concentrator-detail'],
] as const

/** Route key of the page of a device that a message names. */
export const deviceRoute = (productId = '') =>
  routes.find(([part]) => productId.includes(part))?.[1] ?? 'detail'
