import { ecb } from '@noble/ciphers/aes.js'
import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { estateSetting } from '@estate/config/settings'

/** The query of a request for an SMS code. */
export interface SignedCodeQuery {
  secret: string
  timestamp: number
  codeType: 'YZ_BIND_HOUSE' | 'YZ_UPDATE_PHONE' | 'WY_UPDATE_PHONE'
}

/** Proves to the server that a request for an SMS code comes from this application. */
export function buildRequestSecret(): Pick<SignedCodeQuery, 'secret' | 'timestamp'> {
  const timestamp = Date.now()
  const digest = bytesToHex(md5(utf8ToBytes(estateSetting('ESTATE_SIGNING_PREFIX') + timestamp)))
  const cipher = ecb(utf8ToBytes(estateSetting('ESTATE_SIGNING_KEY'))).encrypt(utf8ToBytes(digest))
  return { timestamp, secret: btoa(String.fromCharCode(...cipher)) }
}
