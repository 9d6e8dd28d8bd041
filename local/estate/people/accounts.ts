import { createDecipheriv, createHash } from 'node:crypto'
import type { Estate } from '..'
import { Refusal, type Call, type Services } from '../services'

/** The SMS that the estate sends to a number: its last six digits. */
const codeFor = (phone: string) => phone.slice(-6)

export function checkPhoneCode(phone: string, code: unknown) {
  if (String(code ?? '') !== codeFor(phone)) throw new Refusal('验证码错误')
}

const signatureLife = 5 * 60_000

/** Only the application itself can ask for a code: it signs the time of its request. */
function checkSignature({ signing }: Estate, { secret = '', timestamp = '' }: Call['query']) {
  const expected = createHash('md5')
    .update(signing.prefix + timestamp)
    .digest('hex')
  let signed = ''
  try {
    const cipher = createDecipheriv('aes-128-ecb', signing.key, null)
    signed = cipher.update(secret, 'base64', 'utf8') + cipher.final('utf8')
  } catch {
    // Not signed with this key.
  }
  const isFresh = Math.abs(Date.now() - Number(timestamp)) < signatureLife
  if (signed !== expected || !isFresh) throw new Refusal('签名验证失败')
}

function sendCode({ estate, params, query }: Call) {
  checkSignature(estate, query)
  if (!/^1\d{10}$/.test(params.phone!)) throw new Refusal('请输入正确的手机号码')
  return true
}

export const accountServices: Services = {
  'GET /admin/mobile/service/:phone': sendCode,

  'GET /admin/newUser/service/getUpdatePhoneCode/:phone': call => {
    const isTaken = call.estate.relations.some(({ telephone }) => telephone === call.params.phone)
    if (isTaken) throw new Refusal('该手机号已被使用')
    return sendCode(call)
  },

  'PUT /pmd/mobile/checkNewPhoneQRCode/:phone': ({ estate, user, params, query }) => {
    const telephone = params.phone!
    checkPhoneCode(telephone, query.code)
    for (const relation of estate.relations) {
      if (relation.personId === user.id) relation.telephone = telephone
    }
    user.phone = telephone
  },

  'POST /pmd/user_lock': ({ estate, user, body }) => {
    if (body.phone !== user.phone) throw new Refusal('只能注销自己的账号')
    for (const session of estate.sessions.values()) if (session.person === user) session.isExpired = true
  },
}
