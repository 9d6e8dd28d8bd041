/*
 * Handles a user's account: codes sent by message, change of number, closing, avatar and the link
 * with WeChat. Services that send or check a code must agree on its length, because the code is
 * computed from the number and not stored. Changes go straight to the user object and to the maps
 * of the estate, where later requests read them.
 */
import { createDecipheriv, createHash } from 'node:crypto'
import type { Estate } from '..'
import { personNamed, type Person } from './people'
import { Refusal, Remark, type Call, type Services } from '../services'

/** A code is the end of the number itself: six digits, or four to change the own number. */
const codeFor = (phone: string, length: number) => phone.slice(-length)

/**
 * For a number ending in 345678 the code is 345678 at length 6 and 5678 at length 4. A numeric
 * code is compared as text.
 */
export function checkPhoneCode(phone: string, code: unknown, length = 6) {
  if (String(code ?? '') !== codeFor(phone, length)) throw new Refusal('验证码错误')
}

/**
 * In milliseconds, and it applies in both directions: a timestamp may be up to five minutes behind
 * or ahead of the local clock.
 */
const signatureLife = 5 * 60_000

/** Only the application itself can ask for a code: it signs the time of its request. */
function checkSignature({ signing }: Estate, { secret = '', timestamp = '' }: Call['query']) {
  // The digest covers the timestamp, so a changed time no longer fits the secret sent with it.
  const expected = createHash('md5')
    .update(signing.prefix + timestamp)
    .digest('hex')
  // If decryption throws, this stays empty and cannot equal the 32 hex digits of the digest, so a
  // bad secret ends in the same refusal as a wrong one.
  let signed = ''
  try {
    // ECB mode takes no initialisation vector, hence the null.
    const cipher = createDecipheriv('aes-128-ecb', signing.key, null)
    signed = cipher.update(secret, 'base64', 'utf8') + cipher.final('utf8')
  } catch {
    // Not signed with this key.
  }
  // A timestamp that is not a number gives NaN, which makes this comparison false.
  const isFresh = Math.abs(Date.now() - Number(timestamp)) < signatureLife
  if (signed !== expected || !isFresh) throw new Refusal('签名验证失败')
}

function sendCode({ estate, params, query }: Call, length = 6) {
  checkSignature(estate, query)
  const phone = params.phone!
  if (!/^1\d{10}$/.test(phone)) throw new Refusal('请输入正确的手机号码')
  estate.sendMessage(phone, `验证码 ${codeFor(phone, length)}`)
  return true
}

/** The WeChat account on a user's phone. */
const weChatOf = ({ userId }: Person) => `wx-${userId}`

/** WeChat account → the estate account that it logs in. That of 张浩然 logs in 吴建平. */
export const seedWeChats = () => new Map([[weChatOf(personNamed('张浩然')), personNamed('吴建平').userId]])

export const accountServices: Services = {
  'GET /admin/mobile/service/:phone': call => sendCode(call),

  'GET /admin/newUser/service/getUpdatePhoneCode/:phone': call => {
    // Looks at the numbers in the relations, and answers with a remark instead of a refusal.
    const isTaken = call.estate.relations.some(({ telephone }) => telephone === call.params.phone)
    if (isTaken) return new Remark('该手机号已被使用', false)
    return sendCode(call, 4)
  },

  'PUT /pmd/mobile/checkNewPhoneQRCode/:phone?code&codeType': ({ estate, user, params, query }) => {
    const telephone = params.phone!
    checkPhoneCode(telephone, query.code, 4)
    // Relations hold their own copy of the number, so they have to change together with the user;
    // otherwise a lookup by phone would still find the old one.
    for (const relation of estate.relations) {
      if (relation.personId === user.id) relation.telephone = telephone
    }
    user.phone = telephone
  },

  'POST /pmd/user_lock': ({ estate, user, body }) => {
    if (body.phone !== user.phone) throw new Refusal('只能注销自己的账号')
    // Sessions are matched by the person object itself, so the user must be the same object that
    // the session holds.
    for (const session of estate.sessions.values()) if (session.person === user) session.isExpired = true
  },

  'GET /pmd/user/:userId': ({ estate, user }) => ({
    trueName: user.name,
    sex: 2,
    telephone: user.phone,
    username: user.phone,
    avatar: estate.avatars.get(user.userId),
    wxOpenid: [...estate.weChats].find(([, account]) => account === user.userId)?.[0],
  }),

  'PUT /pmd/user/edit': ({ estate, user, body }) => void estate.avatars.set(user.userId, body.avatar),

  'POST /pmd/staff/save-employee-avatar': ({ estate, user, body }) => {
    // A data URL such as "data:image/png;base64,AAAA" yields image/png and AAAA. Without a match
    // the fallback array leaves both undefined; that includes image/svg+xml, as \w does not cover
    // the plus sign.
    const [, type, bytes] = String(body.picBase64).match(/^data:(image\/\w+);base64,(.+)$/) ?? []
    if (!type || !bytes) throw new Refusal('请选择图片')
    const path = `uploads/${user.userId}`
    estate.uploads.set(path, { type, bytes: Buffer.from(bytes, 'base64') })
    estate.avatars.set(user.userId, `/files/${path}`)
  },

  'POST /pmd/register': ({ estate, user, body }) => {
    // Deleting reports whether the code was there, so each code works once.
    if (!estate.weChatCodes.delete(body.code)) throw new Refusal('微信授权已失效，请重试')
    const openid = weChatOf(user)
    const holder = estate.weChats.get(openid)
    // '2' means that this WeChat account logs in somebody else; '1' that it is free or already the
    // user's.
    return { openid, type: holder && holder !== user.userId ? '2' : '1' }
  },

  'PUT /pmd/register/bind?': ({ estate, user, query }) => {
    if (query.openid !== weChatOf(user)) throw new Refusal('微信账号不正确')
    // Replaces an earlier holder, the case that the register service reports as type '2'.
    estate.weChats.set(query.openid, user.userId)
  },

  'PUT /pmd/register/unbind?': ({ estate, user, query }) => {
    if (estate.weChats.get(query.openid ?? '') !== user.userId) throw new Refusal('微信账号不正确')
    estate.weChats.delete(query.openid!)
  },
}
