/*
 * Takes the user from a lock's page to its video intercom. The device record is fetched first and
 * put into the store, then the online state and the microphone permission are checked, and only
 * then does the route change. Each wait is followed by a check that the attempt still counts, so a
 * late answer can't pull the user away from another page.
 */
import { failureText } from '@platform/http'
import { topPage } from '@platform/navigation'
import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { getDeviceDetail } from '@home/api/device'
import { redirectToRoute } from '@home/router/router'
import { mainStore } from '@home/store/main'
import { hearStation } from '@home/utils/station-presence'
import { usePermission } from '@home/components/permission/use-permission'

/** The way to the video intercom of a lock: it must be online, and the microphone allowed. */
export function useIntercom() {
  const store = mainStore()
  const attempt = usePage().latest()
  const { asked, allow } = usePermission()

  async function openIntercom(deviceId: string) {
    const isLatest = attempt()
    const opener = topPage()
    // Somebody may ring meanwhile: their call comes first.
    const isWanted = () => isLatest() && topPage() === opener
    const answer = await getDeviceDetail({ deviceId })
    if (!isWanted()) return
    if (!answer.success) return toast(failureText(answer, '查询设备在离线失败'))
    if (!answer.data?.deviceDetail) return
    store.getCurDeviceDetail(answer.data)
    if (answer.data.deviceDetail.state === 'offline') return toast('当前设备离线，无法播放视频')
    // The permission question may stay open for a while, so the page is compared once more after
    // it. A refusal ends here, before the station is listened for.
    if (!(await allow('microphone')) || !isWanted()) return
    hearStation(deviceId)
    redirectToRoute('talk-detail', { deviceId })
  }

  return { asked, openIntercom }
}
