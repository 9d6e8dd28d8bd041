import { call } from './call'

/** The kinds of firmware that a device's parts may have, with their names. */
export const getFirmwareTypeList = call<{ type: number; name: string }[]>('GET', '/ota/v1/firmware/type/list')
