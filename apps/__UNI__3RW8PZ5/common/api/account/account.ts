import { buildRequestSecret, type SignedCodeQuery } from '../signing'
import { call } from '../call'

type SignedPhone = SignedCodeQuery & { phone: string }
type PhoneCodeType = Exclude<SignedCodeQuery['codeType'], 'YZ_BIND_HOUSE'>

const sendCode = call<unknown, SignedPhone>('GET /admin/mobile/service/:phone')
/** The service may answer that it hasn't sent one, and why. */
const sendUpdateCode = call<boolean, SignedPhone>('GET /admin/newUser/service/getUpdatePhoneCode/:phone', {
  mustExist: true,
})

/** Sends an SMS code to a person who is to be registered in a house. */
export const getBindHouseSmsCode = (phone: string) =>
  sendCode({ phone, ...buildRequestSecret(), codeType: 'YZ_BIND_HOUSE' })

/** Sends an SMS code to the user's new number; staff pass their own type. */
export const getUpdatePhoneCode = (phone: string, codeType: PhoneCodeType = 'YZ_UPDATE_PHONE') =>
  sendUpdateCode({ phone, ...buildRequestSecret(), codeType })

const checkCode = call<unknown, { phone: string; code: string; codeType: PhoneCodeType }>(
  'PUT /pmd/mobile/checkNewPhoneQRCode/:phone?code=:code&codeType=:codeType',
)

/** With the right code, the user's number is changed. */
export const checkNewPhoneCode = (phone: string, code: string, codeType: PhoneCodeType = 'YZ_UPDATE_PHONE') =>
  checkCode({ phone, code, codeType })

/** Cancels the account: "1" of an owner, "2" of staff. */
export const lockUserAccount = call<unknown, { phone: string; type: '1' | '2' }>('POST /pmd/user_lock')

export interface OwnerAccount {
  trueName?: string
  /** 1 male, 2 female. */
  sex?: number | string
  telephone?: string
  /** The id that users are shown, if they have one. */
  unrealPhone?: string
  username?: string
  avatar?: string
  /** The WeChat identity that may log in. */
  wxOpenid?: string
}

export const getOwnerAccount = call<OwnerAccount, { userId: string }>('GET /pmd/user/:userId')

export const editOwnerAccount = call<unknown, { avatar: string; username: string }>('PUT /pmd/user/edit')

/** Turns a code of WeChat into its identity; `type` "2" = another account has it. */
export const registerWeChat = call<
  { openid: string; type: string },
  { code: string; type: 'APP_HOMEOWNERS' }
>('POST /pmd/register')

interface WeChatLink {
  openid: string
  phone: string
}

export const bindWeChat = call<unknown, WeChatLink>('PUT /pmd/register/bind', { asQuery: true })
export const unbindWeChat = call<unknown, WeChatLink>('PUT /pmd/register/unbind', { asQuery: true })
