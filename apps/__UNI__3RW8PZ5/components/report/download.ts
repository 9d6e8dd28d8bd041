import { host } from '@platform/host'
import type { RequestResult } from '@platform/http'
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import { requestPermission } from '../permission'

/** The number comes from outside, and must not lead to another folder. Nothing where no name is left. */
export function reportFileName(reportNo = ''): string | undefined {
  // oxlint-disable-next-line no-control-regex
  const name = reportNo.replace(/[/\\\u0000-\u001f\u007f]/g, '_')
  return ['', '.', '..'].includes(name) ? undefined : `${name}.pdf`
}

/** Saves a report among the phone's downloads and shows it, if the phone can. A failure leaves no file. */
export async function downloadReport(
  page: Page,
  reportNo: string | undefined,
  request: () => Promise<RequestResult<ArrayBuffer>>,
) {
  const name = reportFileName(reportNo)
  if (!name) return toast('下载失败')
  if (!(await requestPermission('storage'))) return
  const { success, data, errMsg } = await page.loading(request())
  if (page.isGone) return
  if (!success) return toast(errMsg || '下载失败')
  const file = new Blob([data], { type: 'application/pdf' })
  const address = await page.loading(host.downloads.save(name, file)).catch(() => undefined)
  if (!address) return toast('下载失败', { duration: 3000 })
  toast(`文件已下载到 ${address}`, { duration: 3000 })
  // Without a viewer the user still knows where the file lies.
  await host.downloads.open(address).catch(() => {})
}
