import { failureText } from '@platform/http'
import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { ref, shallowRef } from 'vue'
import { getHouseTrtcView, type HouseTrtcView } from '@estate/common/api/intercom/intercom'

/** A house's places and members. `status` "0" to look at them, "1" to choose some. */
export function useHouseView(status: '0' | '1') {
  const page = usePage()
  const latest = page.latest()
  const view = shallowRef<HouseTrtcView>()
  const hasFailed = ref(false)
  let shownHouse = ''

  /** What is known of the same house stays when it can't be read again. */
  async function load(houseId: string) {
    const isLatest = latest()
    if (houseId !== shownHouse) view.value = undefined
    shownHouse = houseId
    hasFailed.value = false
    const answer = await page.loading(getHouseTrtcView({ houseId, status }))
    if (!isLatest()) return
    if (answer.success) view.value = answer.data
    else toast(failureText(answer))
    hasFailed.value = !view.value
  }

  return { view, hasFailed, load }
}
