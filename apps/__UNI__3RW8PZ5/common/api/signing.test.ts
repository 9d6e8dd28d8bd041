// @vitest-environment happy-dom
import { createDecipheriv, createHash } from 'node:crypto'
import { expect, test, vi } from 'vitest'
import { buildRequestSecret } from './signing'

test('the server can check the secret with the shared key', () => {
  const key = '0123456789abcdef'
  vi.stubGlobal('appSettings', { ESTATE_SIGNING_KEY: key, ESTATE_SIGNING_PREFIX: 'app&' })
  vi.useFakeTimers({ now: 1777777777777 })

  const { timestamp, secret } = buildRequestSecret()
  expect(timestamp).toBe(1777777777777)
  // The MD5 digest is 32 hex characters. Padding adds a whole block of 16, so 48 bytes are
  // encrypted, and base64 writes them as 64 characters.
  expect(secret).toHaveLength(64)

  // The key must have 16 bytes for AES-128.
  const decipher = createDecipheriv('aes-128-ecb', key, null)
  const digest = decipher.update(secret, 'base64', 'latin1') + decipher.final('latin1')
  expect(digest).toBe(createHash('md5').update('app&1777777777777').digest('hex'))
})
