import { call } from './call'

/** The newest version of a package, as the version service offers it. */
export interface VersionRecord {
  versionCode: string
  /** What is new, for the user. */
  description: string
  /** Address of a resource package. */
  url?: string
  /** Address of an Android package. */
  appDownloadUrl?: string
  /** SHA-256 of the resource package in hexadecimal digits. */
  sha256?: string
  /** The publisher's signature of the resource package, in base64. */
  signature?: string
}

export const packageTypes = { uniapp: 0, android: 1, ios: 2 }
export type PackageName = keyof typeof packageTypes

export const getAppLatestVersion = call<VersionRecord | undefined, { type: number; appInfoId: number }>(
  'POST /ota/v1/app/version/info/get-app-latest-version',
)
