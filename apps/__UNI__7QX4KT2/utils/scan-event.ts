import { bus } from '@platform/bus'
import { host } from '@platform/host'
import { logError } from '@platform/log'
import { topPage } from '@platform/navigation'
import { navigateToRoute } from '../router/router'

/** Opens the code scanner when the host asks for it. */
export function handleScanEvent() {
  return bus.on('receiveUnScanEventChange', async () => {
    // Codes can be read from pictures too.
    await host.device.requestPermission('camera').catch(logError)
    if (topPage()?.route !== 'pages/scan-qrcode/scan-qrcode') navigateToRoute('scan-qrcode')
  })
}
