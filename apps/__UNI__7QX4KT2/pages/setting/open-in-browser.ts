import { host } from '@platform/host'
import { logError } from '@platform/log'
import { toast } from '@platform/toast'

/** Shows a page in the phone's own browser. */
export function openInBrowser(address: string) {
  try {
    if (!address) throw new Error('No address is set for this environment')
    host.device.openAddress(address)
  } catch (error) {
    logError(error)
    toast('打开浏览器失败')
  }
}
