/*
 * Answers requests about the user's profile, phone number, linked accounts and login records.
 * Users are changed in place in the world, while codes and login records live inside one call of
 * `accountServices` and are gone with it. A change of phone takes two steps: a code is first made
 * for the new number, then has to come back together with that number.
 */
import { isDeepStrictEqual } from 'node:util'
import type { LoginRecord } from '@home/api/account'
import type { HomeWorld } from '../world'
import { zonedTime } from '../wire'
import { Refusal, type Services } from './service'
import { familiesOf } from './family'

const hour = 3600_000

/** Who the user is, and what belongs to the login. Codes go out through `sendText`. */
export function accountServices(world: HomeWorld, sendText: (to: string, text: string) => void): Services {
  /** By phone number. */
  const codes = new Map<string, string>()
  // A code works once: a match deletes it, while a wrong attempt leaves it valid. Without the test
  // for a missing code, undefined would equal the missing entry of a number that never asked for
  // one.
  const checkCode = (phone: string, code: string) => {
    if (!code || codes.get(phone) !== code) throw new Refusal('验证码错误')
    codes.delete(phone)
  }

  const logins: Record<string, LoginRecord[]> = {}
  // The list is made at the first request and then kept, so that its ids still fit when one is to
  // be deleted. The logins lie 3, 43 and 83 hours back.
  const loginsOf = (user: string) =>
    (logins[user] ??= ['Pocket 12', 'Pocket 12', 'Tablet 8'].map((phoneModel, index) => ({
      id: world.newId(),
      phoneModel,
      loginTime: zonedTime(Date.now() - (index * 40 + 3) * hour),
    })))

  return {
    'GET /app/appuser/base-info'({ user }) {
      const { id: _id, label: _label, ...info } = user
      return info
    },
    'PUT /app/appuser/owner/info'({ user, values: { nickname, avatar, role } }) {
      // The role goes back as it was told.
      if (avatar && !isDeepStrictEqual(role, user.role)) throw new Refusal('角色有误')
      // Name and picture are each written only when given, so either can change alone.
      if (nickname) user.nickname = nickname
      if (avatar) user.avatar = avatar
    },
    'GET /space/v1/user-device/size': ({ world, user }) => {
      const own = new Set(familiesOf(world, user.id).map(({ spaceId }) => spaceId))
      return world.devices.filter(({ spaceId }) => own.has(spaceId)).length
    },
    'POST /device/v1/user/feedback': () => undefined,
    'DELETE /auth/token/logout': () => undefined,
    /** The account lives on for some days, and the next login takes it up again. */
    'DELETE /app/appuser/cancel': () => undefined,

    'POST /app/social/unbind?loginType&code'({ user, values: { loginType, code } }) {
      // Any type other than `QQ` is taken to mean `wxOpenid`.
      const field = loginType === 'QQ' ? 'qqOpenid' : 'wxOpenid'
      if (user[field] !== code) throw new Refusal('该账号未绑定')
      user[field] = ''
    },

    'GET /app/mobile/for/change/:phone'({ values: { phone } }) {
      // Ranges from 100000 to 999999, so it has six digits without padding. A newer code for the
      // same number replaces the earlier one.
      const code = String(Math.floor(100000 + Math.random() * 900000))
      codes.set(phone, code)
      sendText(phone, `验证码 ${code}`)
    },
    'GET /app/appuser/check/:code': ({ user, values }) => checkCode(user.username, values.code),
    'PUT /app/appuser/change/phone'({ world, user, values: { newPhone, code } }) {
      // Stands before the check of the code, so that a refusal here does not use the code up.
      if (world.users.some(({ username }) => username === newPhone)) throw new Refusal('该手机号已注册')
      checkCode(newPhone, code)
      user.username = user.phone = newPhone
    },

    'GET /app/appuser/login/record': ({ user }) => loginsOf(user.id),
    'DELETE /app/appuser/login/record/:id'({ user, values }) {
      logins[user.id] = loginsOf(user.id).filter(({ id }) => id !== values.id)
    },
  }
}
