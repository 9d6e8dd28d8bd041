import type { PickedFile } from '@estate/common/api/file/file'
import { uploadPendingFiles } from '../picked-files'

/** The pictures of an identity card, at most one of each side. */
export interface IdCard {
  front: PickedFile[]
  back: PickedFile[]
}

export const newIdCard = (): IdCard => ({ front: [], back: [] })

/** Both sides or none. */
export const isWholeCard = ({ front, back }: IdCard) => front.length === back.length

/** The paths of both sides. One that can't be uploaded is left out, and the user has read so. */
export async function uploadedCard({ front, back }: IdCard) {
  if (!front[0] || !back[0]) return {}
  const hasFront = await uploadPendingFiles(front)
  const hasBack = await uploadPendingFiles(back)
  return {
    ...(hasFront && { credentialPicFrontUrl: front[0].netWorkUrl }),
    ...(hasBack && { credentialPicBackUrl: back[0].netWorkUrl }),
  }
}
