import { computed, ref } from 'vue'
import { usePage } from '@platform/page'
import { mainStore } from '@home/store/main'
import type { CurrentDeviceDetail, DpControls } from '@home/store/types'
import { deviceTarget } from '../device-control/control-target'
import { deviceRecord, ensureDevice } from '../device-control/device-record'
import { writeDataPoint, type WriteOptions } from '../device-control/write-data-point'

/**
 * The device that a settings page is about; the query names it. `shown` runs whenever the page shows and the device's
 * record is here. `DeviceSettings` draws the page.
 */
export function useDeviceSettings(
  shown?: (record: CurrentDeviceDetail) => unknown,
  named: 'deviceId' | 'pDeviceId' = 'deviceId',
) {
  const store = mainStore()
  const page = usePage({ show: () => void load() })
  const { [named]: deviceId = '' } = page.query
  const target = deviceTarget(deviceId)
  const isFailed = ref(false)

  const record = computed(() =>
    store.deviceDetail.deviceId === deviceId ? (store.deviceDetail as CurrentDeviceDetail) : undefined,
  )

  /** The page that led here has the record already; the phone's memory or the cloud stand in for it. */
  async function load() {
    if (!record.value) {
      if (!deviceRecord(deviceId)) isFailed.value = !(await page.loading(ensureDevice(deviceId)))
      if (!page.isGone) store.getLocalCurDeviceDetail(deviceId)
    }
    if (record.value && !page.isGone) void shown?.(record.value)
  }

  return {
    page,
    deviceId,
    record,
    /** There while the record could not be had. */
    retry: computed(() => (isFailed.value && !record.value ? load : undefined)),
    /** A data point by its number or its identifier. */
    point: (name: number | string) =>
      record.value?.dplist.find(({ dpid, property }) => dpid === name || property === name),
    write: (values: DpControls, options?: WriteOptions) => writeDataPoint(target, values, options),
  }
}

export type DeviceSettings = ReturnType<typeof useDeviceSettings>
