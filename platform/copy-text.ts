import { host } from './host'
import { toast, type ToastOptions } from './toast'

/** Puts a text on the clipboard, and tells whether it is there. */
export async function copyText(text: string, doneText = '复制成功', options?: ToastOptions) {
  try {
    await host.device.writeClipboard(text)
    toast(doneText, options)
  } catch {
    toast('复制失败')
  }
}
