import { failureText } from '@platform/http'
import { tryParseJson } from '@platform/json'
import { whileLoading } from '@platform/loading'
import { topPage } from '@platform/navigation'
import { hideToast, toast } from '@platform/toast'
import { closeRepairPayOrder, wyPay } from '@estate/common/api/work-order/work-order'
import { globalData } from '@estate/config/environment'
import { drawQrCode } from './qr-code'

const renewalTime = 80000

/** What the user sees of a payment. */
export interface PaymentView {
  /** Shows the dialog, with a new code or the one it has. */
  show(code?: string): void
  hide(): void
  /** Someone else is paying the order: whether to cancel that payment. */
  askToCancelOther(): Promise<boolean | undefined>
}

/**
 * One opening of the payment dialog: a code for the payer, renewed until the server tells that one of the codes was
 * paid, or the user closes the dialog. `result` is the number of the payment; an empty text when the order may have
 * been paid without our hearing of it; or nothing.
 */
export function startPayment(repairNo: string, totalPrice: string, view: PaymentView) {
  const page = topPage()
  const channels: WebSocket[] = []
  let timer: ReturnType<typeof setTimeout> | undefined
  let isOpen = true
  let isShown = false
  let hasCode = false
  let settle: (paymentNo?: string) => void
  const result = new Promise<string | undefined>(resolve => (settle = resolve))

  const cancelPayment = () => closeRepairPayOrder({ repairNo })

  function end({ paymentNo, keepsPayment = false }: { paymentNo?: string; keepsPayment?: boolean } = {}) {
    if (!isOpen) return
    isOpen = false
    clearTimeout(timer)
    channels.forEach(channel => channel.close())
    if (hasCode && !keepsPayment) cancelPayment()
    view.hide()
    settle(paymentNo)
  }

  /** Notices of earlier codes still count while the dialog is open. */
  function listen(paymentNo: string) {
    const address = `${globalData.webSocketUrl}/payws/wsNotify?orderId=${encodeURIComponent(paymentNo)}`
    const channel = new WebSocket(address)
    channels.push(channel)
    channel.onmessage = ({ data }) => {
      const notice = tryParseJson<{ status?: string; orderId?: string } | null>(data)
      if (notice?.status === 'success') end({ paymentNo: String(notice.orderId || paymentNo) })
    }
    channel.onerror = fail
  }

  function fail() {
    if (!isOpen) return
    end({ paymentNo: '' })
    toast('操作失败，请刷新工单信息后再试！')
  }

  function show(code?: string) {
    isShown = true
    view.show(code)
  }

  async function cancelOther(): Promise<void> {
    show()
    hideToast() // the refusal's message would cover the question
    if (!(await view.askToCancelOther())) return end({ keepsPayment: true })
    const answer = await whileLoading(cancelPayment(), '', page)
    if (!answer.success) toast(failureText(answer))
    else if (isOpen) return request()
  }

  async function request(): Promise<void> {
    const { answer, code } = await whileLoading(
      async () => {
        const answer = await wyPay({ repairNo, totalPrice, payType: 4 })
        return {
          answer,
          code: answer.success ? await drawQrCode(answer.data?.qrCodeUrl).catch(() => '') : '',
        }
      },
      '',
      page,
    )
    if (!isOpen) {
      if (answer.success) cancelPayment()
      return
    }
    if (answer.success) {
      hasCode = true
      if (!code) return fail()
      show(code)
      listen(answer.data.outTradeNo)
      timer = setTimeout(request, renewalTime)
      return
    }
    const reason = String(answer.data)
    if (/A00[23]/.test(reason) && !reason.includes('A001')) return cancelOther()
    const isPaid = reason.includes('A001')
    toast(isPaid ? '该订单已被支付' : failureText(answer))
    if (isPaid) end({ paymentNo: '', keepsPayment: true })
    else if (!isShown) end()
  }

  request()
  return { result, end }
}
