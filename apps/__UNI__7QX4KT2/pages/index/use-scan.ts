import { ref } from 'vue'
import { host } from '@platform/host'
import { offerSettings } from '../../components/cus-popup-dialog/offer-settings'
import { navigateToRoute } from '../../router/router'
import { coapPlugin } from '../../utils/plugins'

const cameraCode = () =>
  new Promise<0 | -1 | -2>(answer => {
    const plugin = coapPlugin()
    if (plugin) plugin.checkPermissionV2(['android.permission.CAMERA'], answer)
    else answer(-1)
  })

/** Opens the code scanner, with the camera's permission where the phone wants to be asked for it. */
export function useScan() {
  /** Tells what the camera is for while the phone asks. */
  const isAsking = ref(false)

  async function ask() {
    isAsking.value = true
    try {
      return await host.device.requestPermission('camera')
    } finally {
      isAsking.value = false
    }
  }

  async function startScan() {
    if (host.device.systemInfo().platform !== 'android') {
      await host.device.requestPermission('camera')
      return navigateToRoute('scan-qrcode')
    }
    const code = await cameraCode()
    const answer = code === 0 ? 'granted' : await ask()
    if (answer === 'granted') return navigateToRoute('scan-qrcode')
    if (code === -2 && answer === 'blocked') await offerSettings('相机')
  }

  return { isAsking, startScan }
}
