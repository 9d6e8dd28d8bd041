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
  /** What stands before the camera: a scene's name, or the text of a code. */
  camera: string
  bluetooth: 'on' | 'off'
  /** More launch parameters, as JSON; they win over those of the user. */
  launch: string
}

export const usualOptions: PhoneOptions = {
  user: '',
  page: '',
  platform: 'android',
  network: 'wifi',
  permissions: 'granted',
  camera: 'room',
  bluetooth: 'on',
  launch: '',
}

/** These change under the running application; everything else needs a new start. */
export const liveOptions = ['network', 'camera', 'bluetooth'] as const

export const networks: NetworkType[] = ['wifi', '4g', '5g', 'none']

const optionNames = Object.keys(usualOptions) as (keyof PhoneOptions)[]

/** Reads the options of a query, and nothing else that stands in it. */
export function readOptions(query: unknown): PhoneOptions {
  const given = new URLSearchParams(query as Record<string, string>)
  return Object.fromEntries(optionNames.map(name => [name, given.get(name) ?? usualOptions[name]])) as never
}

/** The query text of the options that differ from the usual ones. */
export const optionsQuery = (options: PhoneOptions) =>
  new URLSearchParams(
    optionNames.filter(name => options[name] !== usualOptions[name]).map(name => [name, options[name]]),
  ).toString()
