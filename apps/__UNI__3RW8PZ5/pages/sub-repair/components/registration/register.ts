import { minuteOf } from '@platform/days'
import { failureText, type RequestResult } from '@platform/http'
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import type { PickedFile } from '../../../../common/api/file/file'
import { uploadedPictures } from '../../../../components/work-order/uploaded-pictures'
import type { WorkOrder } from '../../../../common/api/work-order/work-order'
import { tellChange } from '../../../../components/record/decide'
import { sendOnce } from '../../../../components/send-once'
import type { PageQuery } from '../../../../config/environment'
import { redirectFrom } from '../../../../router/router'
import { mapData, type PageData } from '../../../../utils/request'

type Report = Pick<WorkOrder, 'regionFullName' | 'content' | 'facilityName' | 'appointmentTime'>

interface Registration<Record extends Report & { serviceId?: string }> {
  record: Record
  pictures: PickedFile[]
  /** False: the page has told the user why this can't be reported. */
  isAllowed(): Promise<boolean>
  save(record: Record & { pictureUrls: string }): Promise<RequestResult<string>>
  /** The user's own reports. */
  loadOwn(query: { status: string } & PageQuery): Promise<RequestResult<PageData<WorkOrder>>>
  /** Page of the new order, and under which name it takes the number. */
  detail: [page: string, field: string]
}

/** Where, when and why somebody has to come: two reports that say the same here are one. */
const matterOf = ({ regionFullName, content, facilityName, appointmentTime }: Report) =>
  JSON.stringify([regionFullName, content, facilityName, minuteOf(appointmentTime)].map(text => text || ''))

/** Reports a repair and goes on to its page. Until then the form stays as it was filled. */
export async function register<Record extends Report & { serviceId?: string }>(
  page: Page,
  { record, pictures, isAllowed, save, loadOwn, detail }: Registration<Record>,
) {
  /** The number of the order, if an earlier try has made it although its answer was lost. */
  async function lookBack() {
    const own = await loadOwn({ status: 'UNPROCESSED', current: 1, size: 20 })
    const made = mapData(
      own,
      ({ records }) => records.find(order => matterOf(order) === matterOf(record))?.workOrderNo,
    )
    return made.success && !made.data ? undefined : made
  }
  const answer = await page.loading(async () => {
    if (!(await isAllowed())) return
    const pictureUrls = await uploadedPictures(pictures)
    if (pictureUrls === undefined || page.isGone) return
    const about = ['repair', page.id, record.serviceId, matterOf(record)]
    return sendOnce(about, () => save({ ...record, pictureUrls }), lookBack)
  })
  if (!answer) return
  // An answer can get lost after the server has stored the order.
  tellChange()
  if (!answer.success) return toast(failureText(answer))
  const [key, field] = detail
  if (answer.data) redirectFrom(page, key, { [field]: answer.data })
  else page.close()
}
