import { computed, ref } from 'vue'
import { deviceRecord } from '@home/components/device-control/device-record'
import { writeDataPoint } from '@home/components/device-control/write-data-point'
import { useFeaturePage } from '@home/components/device-page/use-feature-page'
import type { DpControls } from '@home/store/types'

/** A page that sets data points of a device, or of all devices of a group. */
export function useSettingsPage() {
  const feature = useFeaturePage({ show: () => void load() })
  const { page, deviceId, isGroup, target } = feature
  const isFailed = ref(false)
  const points = computed(() => target.points())

  /** The page that led here has the record already, as a rule. */
  async function load() {
    if (!points.value.length) isFailed.value = !(await page.loading(target.ensure()))
  }

  return {
    ...feature,
    points,
    backlight: computed(() => (isGroup ? undefined : deviceRecord(deviceId)?.backlight)),
    retry: computed(() => (isFailed.value && !points.value.length ? load : undefined)),
    write: (values: DpControls) =>
      writeDataPoint(target, values, { offlineText: '当前设备不在线', hasMask: true }),
  }
}
