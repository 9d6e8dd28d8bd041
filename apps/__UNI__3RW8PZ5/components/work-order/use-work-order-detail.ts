import { momentOf } from '@platform/dates'
import { failureText, type RequestResult } from '@platform/http'
import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { ref, type Ref } from 'vue'
import {
  getWorkOrderButtonDetail,
  getWorkOrderTrack,
  type WorkOrder,
  type WorkOrderTrackRow,
} from '@estate/common/api/work-order/work-order'
import { tellChange } from '../record/decide'
import { pause, type Surface } from './action-runner'

/** The server needs this long to move an order on. */
const reloadDelay = 2000

const toStep = ({ approverName, statusValue, createTime, opinion }: WorkOrderTrackRow) => ({
  title: approverName,
  status: statusValue,
  time: momentOf(createTime),
  desc: opinion,
})

const staffServices = { detail: getWorkOrderButtonDetail, track: getWorkOrderTrack }

/**
 * The order of a detail page, whose number `queryField` names in the page's query. It is read when the page opens,
 * after every action, and when another page has changed it; an order on screen stays there if that fails. On leaving,
 * the lists hear of a change.
 */
export function useWorkOrderDetail<Order extends WorkOrder = WorkOrder>(
  queryField: 'repairNo' | 'workOrderNo' | 'orderNo',
  services: {
    detail(reference: { workOrderNo: string }): Promise<RequestResult<Order>>
    track?: typeof getWorkOrderTrack
  } = staffServices as never,
) {
  const info = ref({} as Order) as Ref<Order>
  const trackList = ref<ReturnType<typeof toStep>[]>([])
  const state = ref<'waiting' | 'shown' | 'failed'>('waiting')
  let workOrderNo = ''
  let hasChanged = false
  /** It couldn't be read: the next show tries again. */
  let isStale = false

  const page = usePage({
    load(query) {
      workOrderNo = query[queryField] ?? ''
      getDetail(0)
    },
    show: () => void (isStale && getDetail(0)),
    unload() {
      if (hasChanged) tellChange()
    },
  })
  const latest = page.latest()

  const read = () => Promise.all([services.detail({ workOrderNo }), services.track?.({ workOrderNo })])

  async function getDetail(delay = reloadDelay) {
    isStale = false
    const isLatest = latest()
    const answers = await page.loading(async () => {
      if (delay) await pause(page, delay)
      // Changes in quick succession are read together, after the last one.
      return isLatest() ? read() : undefined
    })
    if (!answers || !isLatest()) return
    const [detail, track] = answers
    if (!detail.success) {
      isStale = true
      if (state.value === 'shown') toast(failureText(detail))
      else state.value = 'failed'
      return
    }
    take(detail.data, track)
  }

  function take(order: Order, track?: RequestResult<WorkOrderTrackRow[]>) {
    state.value = 'shown'
    // The track never belongs to another order than the record.
    if (track?.success) trackList.value = track.data.map(toStep)
    else if (order.workOrderNo !== info.value.workOrderNo) trackList.value = []
    info.value = order
  }

  const follow = page.whenShown(() => getDetail())

  /** In silence: the user reads why an action has failed. */
  const lookAgain = page.whenShown(async () => {
    const isLatest = latest()
    const [detail, track] = await read()
    if (!isLatest()) return
    if (detail.success) take(detail.data, track)
    else isStale = true
  })

  const surface: Surface = {
    async changed(delay) {
      if (page.isGone) return tellChange()
      hasChanged = true
      if (delay) await pause(page, delay)
      await follow()
    },
    failed() {
      if (page.isGone) return tellChange()
      hasChanged = true
      return lookAgain()
    },
    reported({ newOrderId }) {
      hasChanged = true
      if (newOrderId) workOrderNo = newOrderId
      void follow()
    },
    finished() {
      if (page.isGone) return tellChange()
      hasChanged = true
      page.close(500)
    },
  }

  return { info, trackList, state, retry: () => getDetail(0), surface }
}

export type OrderDetail<Order extends WorkOrder = WorkOrder> = ReturnType<typeof useWorkOrderDetail<Order>>
