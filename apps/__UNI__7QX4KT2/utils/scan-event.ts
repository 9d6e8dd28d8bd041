import { bus } from '@platform/bus'
import { host } from '@platform/host'
import { topPage } from '@platform/navigation'
import { navigateToRoute } from '../router/router'

/** Opens the code scanner when the host asks for it. */
export function handleScanEvent() {
  return bus.on('receiveUnScanEventChange', async () => {
    if ((await host.device.requestPermission('camera')) !== 'granted') return
    if (topPage()?.route !== 'pages/scan-qrcode/scan-qrcode') navigateToRoute('scan-qrcode')
  })
}
