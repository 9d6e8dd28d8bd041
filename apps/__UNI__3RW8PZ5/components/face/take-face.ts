import { navigateToPage } from '@estate/router/router'
import { chooseSource, compressPictures, pickPictures, type MediaSource } from '../pick-media'

/** One picture from the camera or the album; nothing when the user gives up or may not. */
export const pickFace = async (source: MediaSource): Promise<string | undefined> =>
  (await compressPictures(await pickPictures(source)))[0]?.path

/** Lets the user cut the face out of a picture. */
const cropFace = (imagePath: string) =>
  new Promise<string | undefined>(resolve =>
    navigateToPage('h-entrance-zoom', { imagePath }, { checkImage: resolve }),
  )

/** Lets the user choose the source; a picture of the album is cut. */
export async function takeFace(): Promise<string | undefined> {
  const source = await chooseSource()
  const path = source && (await pickFace(source))
  return path && source === 'album' ? cropFace(path) : path
}
