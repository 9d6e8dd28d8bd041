/*
 * Leads the user through removing a device: choose a way, confirm it, unbind, then go to the home
 * tab. Backing out of the menu or the question ends it silently, and a failed request shows a
 * toast and stays on the page. A device with eveccaFlag takes another path, which unbinds nothing
 * and explains where it can be removed.
 */
import { askWith } from '@platform/ask'
import { host } from '@platform/host'
import { failureText } from '@platform/http'
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import { getPlatformDevices, unbindDevice } from '@home/api/device'
import { ask } from '@home/components/cus-popup-dialog/ask'
import CusPopupDialog from '@home/components/cus-popup-dialog/cus-popup-dialog.vue'
import { choose } from '@home/components/cus-popup-bottom/choose'
import { homeTab } from '@home/router/pages'
import { redirectToRoute } from '@home/router/router'
import { mainStore } from '@home/store/main'
import type { DeviceDetail } from '@home/store/types'

const ways = [
  {
    isKept: 1,
    option: '解除绑定',
    title: '确定解绑设备吗？',
    desc: '设备解绑后，与其相关的“自动化”场景和“一键执行”场景将不可用。',
  },
  {
    isKept: 0,
    option: '解绑并清除数据',
    title: '确定解绑并清除数据吗？',
    desc: '设备将恢复出厂设置，从设备列表移除，设备相关数据将全部清除。',
  },
] as const

/** Takes a device out of the family, in one of two ways, and leads to the home tab. */
export async function removeDevice(page: Page, { deviceId, deviceUuid, eveccaFlag }: DeviceDetail) {
  if (eveccaFlag) return explainPlatform(page, deviceUuid)
  // Without a choice the index is -1, which finds no way, so the next line stops before asking.
  // Position 0 is a real choice and must not be taken for none.
  const way = ways[(await choose({ options: ways.map(({ option }) => ({ title: option })) })) ?? -1]
  if (!way || !(await ask({ title: way.title, desc: way.desc }))) return
  const { brand, model } = host.device.systemInfo()
  const phoneModel = `${brand}-${model}`
  const answer = await page.loading(unbindDevice({ deviceId, phoneModel, isKept: way.isKept }))
  if (!answer.success) return toast(failureText(answer, '解绑失败'))
  mainStore().getRefresh(true)
  page.switchTab(homeTab)
}

/** A device of an outside platform leaves only with all others of its account. */
async function explainPlatform(page: Page, deviceUuid?: string) {
  const answer = await page.loading(getPlatformDevices({ deviceUuid }))
  if (!answer.success) return toast(failureText(answer, '解绑失败'))
  // The page may have been left while the request ran; the dialog would then open over another
  // one.
  if (page.isGone) return
  await askWith(CusPopupDialog, 'onDialogComfirm', {
    title: '移除设备',
    desc: `请至第三方平台的APP或管理平台中删除这个设备。\n您也可至已绑定账号平台详情页“取消授权控制”，移除其所有设备(共${answer.data.length}个):回家，离家，打开所有开关。`,
    cancelBtnText: '解除授权',
    comfirmBtnText: '取消',
    // The cancel button carries the action here: it reads 解除授权 and opens the platform page, while
    // the confirm button reads 取消 and leads nowhere.
    onDialogCancel: () => redirectToRoute('tripartite-platform'),
  })
}
