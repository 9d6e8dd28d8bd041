import { call, callList } from './call'

/** A wall panel, or one channel of it. */
export interface BoundPanel {
  deviceId: string
  dpId?: string
}

/** A device that the panel can control; `bind`: it does. */
export interface BindCandidate {
  deviceId: string
  deviceName: string
  bind?: boolean
}

export const getBindCandidates = callList<BindCandidate, BoundPanel>('GET /device/v1/list/bind/device')

/** Without a device, or with the empty text for a channel, the panel controls none any more. */
export const bindDevice = call<unknown, BoundPanel & { bindDeviceId?: string }>('POST /device/v1/bind/device')
