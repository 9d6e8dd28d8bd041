import { open } from '@platform/navigation'
import { storage } from '@platform/storage'
import type { PackageName, VersionRecord } from '@home/api/version'
import { isInCall } from '@home/router/router'
import { checkNativeAppUpdate, checkResourceUpdate, type Update } from './app-version'

const key = (platform: PackageName) => `${platform}VersionDetail`

/** The version that the update page has been opened for. */
export const offeredVersion = {
  get: (platform: PackageName) => storage.get<VersionRecord>(key(platform)),
  remove: (platform: PackageName) => storage.remove(key(platform)),
}

function openUpdatePage({ platform, record }: Update) {
  storage.set(key(platform), record)
  open(`/pages/app-upload/app-upload?isSetting=0&platform=${platform}`)
}

/**
 * Opens the update page if there is something newer; the native application comes first. Not during a call, which may
 * have started the application: then the next start offers it.
 */
export async function offerUpdate() {
  const update = (await checkNativeAppUpdate()) || (await checkResourceUpdate())
  if (update && !isInCall()) openUpdatePage(update)
}
