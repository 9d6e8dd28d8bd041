import { host } from '@platform/host'
import { storage } from '@platform/storage'
import { globalData, picture } from '../config/environment'

/** The product icons that the cloud wants kept on the phone. */
export interface IconList {
  timestamp: number
  resulList: { icon?: string }[]
}

const keptPictures = () => storage.get<Record<string, string>>('imagePathCache') ?? {}

const remember = (address: string, file: string) =>
  storage.set('imagePathCache', { ...keptPictures(), [address]: `${host.documents.root}/${file}` })

/** Where a picture is kept: "local/" and the last part of its address; nothing for an address without one. */
function localFile(address?: string) {
  const name = address?.split(/[?#]/)[0]!.split('/').pop()
  return name && name !== '.' && name !== '..' ? `local/${name}` : undefined
}

let downloads = 0

/** Replaces the kept picture only by one that has arrived whole. */
async function keepPicture(address: string, file: string, source = address): Promise<boolean> {
  const { documents } = host
  const arriving = `${file}.${++downloads}.part`
  try {
    if ((await documents.download(source, arriving)) !== 200) return false
    await documents.remove(file)
    await documents.move(arriving, file)
    remember(address, file)
    return true
  } catch {
    return false
  }
}

/** Fetches the product icons for LAN mode. Only a complete list counts as fetched. */
export async function pictureUpdate(list?: IconList) {
  if (!list?.resulList.length) return
  let isComplete = true
  for (const { icon } of list.resulList) {
    const file = localFile(icon)
    if (file && !(await keepPicture(icon!, file))) isComplete = false
  }
  if (isComplete) storage.set('imagetimeCache', list.timestamp)
}

const sought = new Set<string>()

/** Once a run for each picture: every drawing of a list asks for all of them. */
async function findOrFetch(address: string, file: string, packaged: string) {
  if (sought.has(address)) return
  sought.add(address)
  if (await host.documents.exists(file)) remember(address, file)
  else await keepPicture(address, file, packaged)
}

/** A device's picture, or the one for devices without. */
export const devicePicture = (address?: string) =>
  urlToLocalImage(address) || picture('common/none-icon@2x.png')

/** The address under which a device's picture can be shown now; in LAN mode one that needs no cloud. */
export function urlToLocalImage(address?: string): string {
  if (!address || !globalData.lanEnv) return address ?? ''
  const kept = keptPictures()[address]
  if (kept) return kept
  const file = localFile(address)
  if (!file) return address
  const packaged = picture(file.replace('local/', 'common/'))
  findOrFetch(address, file, packaged).catch(() => {})
  return packaged
}
