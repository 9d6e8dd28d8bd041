/** A call of a door station, as the host announces it. */
export interface DeviceCallData {
  deviceID: string
  deviceAlias?: string
  deviceName: string
  roomid: string
  /** The call module's own record of the call. */
  callMessage?: unknown
}

/** What the camera of a calling station has seen. */
export interface DevicePhotoData {
  deviceID: string
  picUrl: string
}

/** Something has happened to a call or a monitoring: 0 = it has ended, 2 = the station has joined. */
export interface CallStateData {
  deviceID: string
  stateCode: number | string
  roomid?: string
  SdkAppId?: unknown
  UserId?: unknown
  UserSig?: unknown
  StrRoomId?: unknown
}

/** Stations name themselves in calls by a text around their serial number. */
export const isOfStation = (event: Partial<CallStateData> | undefined, sn: string) =>
  !!sn && String(event?.deviceID ?? '').includes(sn)
