import type { PickedFile } from '@estate/common/api/file/file'
import { pictureListText } from '@estate/common/api/work-order/work-order'
import { uploadPendingFiles } from '../picked-files'

/** The addresses of all pictures as one text; nothing when some could not be uploaded. */
export const uploadedPictures = async (pictures: PickedFile[]) =>
  (await uploadPendingFiles(pictures))
    ? pictureListText(pictures.map(({ netWorkUrl }) => netWorkUrl!))
    : undefined
