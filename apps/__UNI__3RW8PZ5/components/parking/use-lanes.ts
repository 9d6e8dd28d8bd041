import { failureText } from '@platform/http'
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import { ref, shallowRef } from 'vue'
import { getParkLanes, type ParkLane } from '@estate/common/api/car/parking'
import { isSame } from '@estate/utils/same'

/** The lanes of a car park, and those that open for a car: at first all. */
export function useLanes(page: Page) {
  /** Nothing until they have come; a park can have none. */
  const lanes = shallowRef<ParkLane[]>()
  const checked = ref<string[]>([])
  const latest = page.latest()

  async function load(parkId: string, granted?: ParkLane[]) {
    const isLatest = latest()
    lanes.value = undefined
    const answer = await page.loading(getParkLanes({ parkId }))
    if (!isLatest()) return
    if (!answer.success) return void toast(failureText(answer))
    lanes.value = answer.data
    checked.value = lanes.value
      .filter(({ laneId }) => !granted?.length || granted.some(lane => isSame(lane.laneId, laneId)))
      .map(({ laneId }) => laneId)
  }

  /** True once a decision can go out with the checked lanes. */
  function isReady() {
    if (!lanes.value) return false
    if (!lanes.value.length || checked.value.length) return true
    toast('请选择可通行车道！')
    return false
  }

  return { lanes, checked, load, isReady }
}
