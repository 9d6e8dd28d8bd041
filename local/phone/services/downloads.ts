import type { DownloadsFolder } from '@platform/host'
import { button, openScreen } from './media'

const viewer = 'flex: 1; min-height: 0; border: 0; background: #fff'

/** The downloads folder lies in the local process, where the computer can fetch its files too. */
export const downloadsFolder: DownloadsFolder = {
  async save(name, file) {
    const address = `/phone/downloads/${encodeURIComponent(name)}`
    const { ok } = await fetch(address, { method: 'PUT', body: file })
    if (!ok) throw new Error('The file could not be written')
    return new URL(address, location.href).href
  },
  async open(address) {
    openScreen(dialog => {
      const frame = document.createElement('embed')
      frame.style.cssText = viewer
      frame.type = 'application/pdf'
      frame.src = address
      dialog.append(frame)
      return [button('Open in a window of its own', () => window.open(address, '_blank', 'noopener'))]
    }).catch(() => {})
  },
}
