import { host, type SecretStore } from './host'
import { storage } from './storage'

const keyName = 'secret-key'

function request<T>(asked: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    asked.onsuccess = () => resolve(asked.result)
    asked.onerror = () => reject(asked.error)
  })
}

/** A key that the browser keeps and never hands out. */
async function browserKey(): Promise<CryptoKey> {
  const opening = indexedDB.open('secrets', 1)
  opening.onupgradeneeded = () => opening.result.createObjectStore('keys')
  const database = await request(opening)
  const keys = () => database.transaction('keys', 'readwrite').objectStore('keys')
  const kept = await request<CryptoKey | undefined>(keys().get(keyName))
  if (kept) return kept
  const made = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
    'encrypt',
    'decrypt',
  ])
  // Two starts at the same time agree on the key that was stored first.
  await request(keys().add(made, keyName)).catch(() => undefined)
  return request<CryptoKey>(keys().get(keyName))
}

const toText = (bytes: Uint8Array) => btoa(String.fromCharCode(...bytes))
const toBytes = (text: string) => Uint8Array.from(atob(text), character => character.charCodeAt(0))

let key: Promise<CryptoKey> | undefined

const browserSecrets: SecretStore = {
  async get(name) {
    const kept = storage.get<{ iv: string; data: string }>(`secret:${name}`)
    if (!kept) return undefined
    try {
      const data = await crypto.subtle.decrypt(
        { name: 'AES-GCM', iv: toBytes(kept.iv) },
        await (key ??= browserKey()),
        toBytes(kept.data),
      )
      return new TextDecoder().decode(data)
    } catch {
      return undefined // the browser has dropped the key: the secret is gone
    }
  },
  async set(name, value) {
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const data = await crypto.subtle.encrypt(
      { name: 'AES-GCM', iv },
      await (key ??= browserKey()),
      new TextEncoder().encode(value),
    )
    storage.set(`secret:${name}`, { iv: toText(iv), data: toText(new Uint8Array(data)) })
  },
  async remove(name) {
    storage.remove(`secret:${name}`)
  },
}

/** Lasting storage for tokens and passwords: the host's own, else encrypted in the browser. */
export const secrets: SecretStore = host.secrets ?? browserSecrets
