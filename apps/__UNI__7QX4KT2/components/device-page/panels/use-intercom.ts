import { ref } from 'vue'
import { host } from '@platform/host'
import { logError } from '@platform/log'
import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { failureText } from '../../../api/call'
import { getDeviceDetail } from '../../../api/device'
import { redirectToRoute } from '../../../router/router'
import { mainStore } from '../../../store/main'
import { MqttModule } from '../../../utils/mqtt_module'
import { offerSettings } from '../../cus-popup-dialog/offer-settings'

/** The way to the video intercom of a lock: it must be online, and the microphone allowed. */
export function useIntercom() {
  const store = mainStore()
  const attempt = usePage().latest()
  /** The system's own question is on screen. */
  const isAsking = ref(false)

  async function isMicrophoneAllowed(): Promise<boolean> {
    if ((await host.device.permissionState('microphone')) === 'granted') return true
    isAsking.value = true
    const answer = await host.device.requestPermission('microphone').finally(() => (isAsking.value = false))
    if (answer === 'granted' || host.device.systemInfo().platform === 'ios') return true
    if (answer === 'blocked') void offerSettings('麦克风')
    return false
  }

  async function openIntercom(deviceId: string) {
    const isLatest = attempt()
    const answer = await getDeviceDetail({ deviceId })
    if (!isLatest()) return
    if (!answer.success) return toast(failureText(answer, '查询设备在离线失败'))
    if (!answer.data?.deviceDetail) return
    store.getCurDeviceDetail(answer.data)
    if (answer.data.deviceDetail.state === 'offline') return toast('当前设备离线，无法播放视频')
    try {
      if (!(await isMicrophoneAllowed()) || !isLatest()) return
    } catch (error) {
      logError(error)
      return toast('请先打开麦克风权限')
    }
    // The intercom page learns from these that the lock's camera is awake.
    for (const state of ['online', 'offline']) {
      MqttModule.getInstance().subscribeMqttOne(`/smart-home-event/app/${deviceId}/ezviz/${state}`)
    }
    redirectToRoute('talk-detail', { deviceId })
  }

  return { isAsking, openIntercom }
}
