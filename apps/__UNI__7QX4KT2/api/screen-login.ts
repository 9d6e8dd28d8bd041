import { call } from './call'

/** A central control screen that asks to be let into a family. */
export interface ScreenProduct {
  icon?: string
  name?: string
}

export const getScreenProduct = call<ScreenProduct, { deviceUuid: string }>(
  'GET /device/v1/app/product/sn/info',
)

export const checkBindCode = call<unknown, { sn: string; bindCode: string; spaceId?: string }>(
  'POST /device/v1/check/bind/code',
)
