import { ref, shallowRef } from 'vue'
import { usePage } from '@platform/page'
import { failureText, type RequestResult } from '@platform/http'
import { toast } from '@platform/toast'
import { reloadDevice } from '@home/components/device-control/device-record'
import { redirectToRoute, switchToHome } from '@home/router/router'
import { mainStore } from '@home/store/main'
import type { Outcome } from './replacement'

interface Replacement {
  /** Asks the cloud how far it is; nothing while it goes on. */
  ask(): Promise<Outcome | undefined>
  pause: number
  /** After so many questions without an end the user is told to stop waiting. */
  tries?: number
}

/** A new device on its way into the place of an old one: chosen, under way, ended. The query names the new one. */
export function useReplacement({ ask, pause, tries = Infinity }: Replacement) {
  const step = ref<'choose' | 'wait' | 'end'>('choose')
  const outcome = shallowRef<Outcome>({ isDone: false, text: '' })
  let triesLeft = tries

  const page = usePage({
    show() {
      if (step.value === 'wait') progress.start()
    },
  })
  const { deviceId = '' } = page.query

  const progress = page.poll(async isLatest => {
    const isOver = triesLeft-- <= 0
    const ending = isOver ? { isDone: false, text: '操作超时' } : await ask()
    if (!isLatest() || !ending) return false
    if (isOver) toast(ending.text)
    outcome.value = ending
    step.value = 'end'
    if (ending.isDone) {
      mainStore().getRefresh(true)
      // The new device has taken over the name and the settings.
      void reloadDevice(deviceId)
    }
    return true
  }, pause)

  const openMore = () => redirectToRoute('more-detail', { deviceId })

  return {
    page,
    deviceId,
    step,
    outcome,
    /** Waits for the replacement that the request begins. */
    async start(request: Promise<RequestResult>) {
      const answer = await page.loading(request)
      if (!answer.success) toast(failureText(answer, '操作失败'))
      if (!answer.success || page.isGone) return
      triesLeft = tries
      step.value = 'wait'
      progress.start()
    },
    openMore,
    leave: () => (step.value === 'end' && outcome.value.isDone ? switchToHome() : openMore()),
  }
}

export type ReplacementSteps = ReturnType<typeof useReplacement>
