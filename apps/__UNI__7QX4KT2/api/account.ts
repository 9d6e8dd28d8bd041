import type { ProductCatalogueEntry } from '../config/catalogue'
import type { UserInfo } from '../store/types'
import { call, callList, ownToast } from './call'

export const getUserBaseInfo = call<UserInfo>('GET /app/appuser/base-info')

export const getProductCommonConfig = callList<ProductCatalogueEntry>('GET /device/v1/product/common/config')

export const getDeviceCount = call<number>('GET /space/v1/user-device/size', { empty: 0 })

/** What the user may change of the own record. `role` and `username` go back as they are. */
export type UserChange = Pick<UserInfo, 'userId'> &
  Partial<Pick<UserInfo, 'nickname' | 'username' | 'avatar' | 'role'>>

export const updateUser = call<unknown, UserChange>('PUT /app/appuser/owner/info')

export const sendFeedback = call<
  unknown,
  { userId?: string; type: number; description: string; phone: string }
>('POST /device/v1/user/feedback')

/** Nobody waits to hear whether the cloud has taken note. */
export const logOut = call<unknown, { operatingSystem: 0 | 1; userId: string }>(
  'DELETE /auth/token/logout',
  ownToast,
)

export const cancelAccount = call('DELETE /app/appuser/cancel')

/** Ends the login through another service; the user's id there stands for the consent. */
export const unlinkLogin = call<unknown, { loginType: string; code: string }>(
  'POST /app/social/unbind?loginType=:loginType&code=:code',
)

/** Sends a code as a text message. */
export const sendPhoneCode = call<unknown, { phone: string }>('GET /app/mobile/for/change/:phone')
export const checkPhoneCode = call<unknown, { code: string }>('GET /app/appuser/check/:code')
export const changePhone = call<unknown, { newPhone: string; code: string }>('PUT /app/appuser/change/phone')

/** A phone that the user has logged in with. */
export interface LoginRecord {
  id: string
  phoneModel: string
  loginTime: string
}

export const getLoginRecords = callList<LoginRecord>('GET /app/appuser/login/record', {
  row: { phoneModel: '' },
})
export const removeLoginRecord = call<unknown, { id: string }>('DELETE /app/appuser/login/record/:id')
