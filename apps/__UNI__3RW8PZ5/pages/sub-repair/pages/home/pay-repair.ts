import { host } from '@platform/host'
import { failureText } from '@platform/http'
import { whileLoading } from '@platform/loading'
import { topPage } from '@platform/navigation'
import { toast } from '@platform/toast'
import { miniAppYzPay, yzPay } from '@estate/common/api/work-order/owner-repair'
import type { WorkOrder } from '@estate/common/api/work-order/work-order'
import { globalData } from '@estate/config/environment'

/** The owner pays the fees on the phone. True once they are paid. */
export async function payRepair({ workOrderNo: repairNo, totalPrice }: WorkOrder): Promise<boolean> {
  const page = topPage()
  const code = globalData.miniProgram.openId
  const answer = await whileLoading(
    code
      ? miniAppYzPay({ repairNo, totalPrice, code, payType: 4 })
      : yzPay({ repairNo, totalPrice, payType: 4 }),
  )
  // Nobody is asked to pay for an order that is no longer before them.
  if (page?.isClosed) return false
  if (!answer.success) {
    toast(failureText(answer))
    return false
  }
  try {
    await host.device.pay('wxpay', answer.data)
    return true
  } catch (error) {
    const { message } = error as Error
    if (message !== 'cancel') toast(message || '支付失败')
    return false
  }
}
