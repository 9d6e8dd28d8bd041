import { host } from '@platform/host'

/** The phone has no network, or doesn't know. */
export const isOffline = () =>
  host.device.networkType().then(
    type => type === 'none',
    () => true,
  )
