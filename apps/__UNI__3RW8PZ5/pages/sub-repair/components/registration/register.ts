import { failureText, mayBeDone, type RequestResult } from '@platform/http'
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import type { PickedFile } from '@estate/common/api/file/file'
import { uploadedPictures } from '@estate/components/work-order/uploaded-pictures'
import { tellChange } from '@estate/components/record/decide'
import { redirectFrom } from '@estate/router/router'

interface Registration {
  pictures: PickedFile[]
  /** False: the page has told the user why this can't be reported. */
  isAllowed(): Promise<boolean>
  save(pictureUrls: string): Promise<RequestResult<string>>
  /** Page of the new order, and under which name it takes the number. */
  detail: [page: string, field: string]
}

/** Reports a repair and goes on to its page. Until then the form stays as it was filled. */
export async function register(page: Page, { pictures, isAllowed, save, detail }: Registration) {
  const answer = await page.loading(async () => {
    if (!(await isAllowed())) return
    const pictureUrls = await uploadedPictures(pictures)
    if (pictureUrls !== undefined && !page.isGone) return save(pictureUrls)
  })
  if (!answer) return
  // An answer can get lost after the server has stored the order.
  tellChange(mayBeDone(answer))
  if (!answer.success) return toast(failureText(answer))
  const [key, field] = detail
  if (answer.data) redirectFrom(page, key, { [field]: answer.data })
  else page.close()
}
