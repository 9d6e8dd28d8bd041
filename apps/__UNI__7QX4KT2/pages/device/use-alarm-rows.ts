import { usePage } from '@platform/page'
import { asOnePage, createPager } from '@platform/pager'
import { getAlarmInfo, updateAlarmSettings, type AlarmSetting } from '@home/api/device'
import type { MenuRow } from '@home/components/menu-rows/menu-rows.vue'
import { tellResult } from '@home/utils/make-change'

/**
 * The switches for the alarms that the user is told of. They always show what the cloud has stored. `hasMask`: the page
 * has nothing else to show until they are here.
 */
export function useAlarmRows(deviceId: string, hasMask = false) {
  const page = usePage({
    show: () => void (hasMask && !settings.value.length ? page.loading(list.reload) : list.reload()),
  })
  const list = createPager<AlarmSetting>(async () => {
    const { success, data } = await getAlarmInfo({ deviceId })
    return asOnePage({ success, data: data?.alarmInfo })
  })
  const settings = list.rows

  async function change(setting: AlarmSetting, isOn: boolean) {
    const answer = await updateAlarmSettings({ deviceId, settings: { [setting.enName]: isOn } })
    if (tellResult(answer, '设置成功', '设置失败')) setting.checked = isOn
    await list.reload()
  }

  return (): MenuRow[] => {
    if (list.failure.value && !settings.value.length)
      return [{ title: '加载失败', value: '刷新', tap: list.reload }]
    return settings.value.map(setting => ({
      title: setting.name,
      isOn: setting.checked,
      tap: isOn => change(setting, isOn),
    }))
  }
}
