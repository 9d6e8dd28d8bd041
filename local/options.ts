import type { NetworkType, PermissionState } from '../platform/host'

/** How an application is started: the query text of its page, "/apps/<application id>/?user=member&platform=ios". */
export interface PhoneOptions {
  /** One of the users that the application's world knows. */
  user: string
  /** Address of the first page, such as "pages/detail/detail?deviceId=1"; empty for the usual one. */
  page: string
  platform: 'android' | 'ios'
  network: NetworkType
  /** How the phone answers when the application asks for a permission. */
  permissions: PermissionState | 'ask'
  /** More launch parameters, as JSON; they win over those of the user. */
  launch: string
}

export const usualOptions: PhoneOptions = {
  user: '',
  page: '',
  platform: 'android',
  network: 'wifi',
  permissions: 'granted',
  launch: '',
}

export const networks: NetworkType[] = ['wifi', '4g', '5g', 'none']

export const readOptions = (query: string | Record<string, string>): PhoneOptions => ({
  ...usualOptions,
  ...Object.fromEntries(new URLSearchParams(query)),
})

/** The path that starts an application in this way. */
export function startPath(application: string, options: Partial<PhoneOptions> = {}) {
  const chosen = Object.entries(options).filter(
    ([name, value]) => value !== usualOptions[name as keyof PhoneOptions],
  )
  return `/apps/${application}/?${new URLSearchParams(chosen)}`
}
