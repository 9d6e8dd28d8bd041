import type { PopupHandle } from '@platform/ui/popup.vue'
import { onScopeDispose, shallowReactive, useTemplateRef, watch } from 'vue'

/** The fields of a record that were really given. */
export function given<T extends object>(record: T): T {
  return Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as T
}

/**
 * What all dialogs and sheets have in common. `open` merges its options into those of earlier openings;
 * `ask` starts from the defaults, so that nothing of an earlier question shines through, and waits for the
 * answer: nothing when the user closed the popup without one. The widget's template names its popup "popup".
 */
export function useDialog<Options extends object, Answer = void>(defaults: () => Options) {
  const popup = useTemplateRef<PopupHandle>('popup')
  const options = shallowReactive(defaults()) as Options
  let settle: (answer?: Answer) => void = () => {}

  const handle = {
    open(next: Partial<Options> = {}) {
      Object.assign(options, given(next))
      popup.value?.open()
    },
    ask(next: Partial<Options> = {}): Promise<Answer | undefined> {
      settle()
      handle.open({ ...defaults(), ...given(next) })
      return new Promise(resolve => (settle = resolve))
    },
    close: () => popup.value?.close(),
    isShow: () => popup.value?.isShow() ?? false,
  }

  /** Closes first: what follows an answer may leave the page or open the next question. */
  function answer(value?: Answer) {
    const answered = settle
    settle = () => {}
    handle.close()
    answered(value)
  }

  watch(handle.isShow, isShown => isShown || settle(), { flush: 'sync' })
  onScopeDispose(() => settle())

  return { options, handle, answer }
}

interface QuestionEvents {
  confirmEvent: () => void
  cancelEvent: () => void
}

/** A dialog with a confirm and a cancel button: `ask` gives true for the first, false for the second. */
export function useQuestion<Options extends QuestionEvents>(
  defaults: () => Omit<Options, keyof QuestionEvents>,
) {
  const { options, handle, answer } = useDialog<Options, boolean>(
    () => ({ ...defaults(), confirmEvent() {}, cancelEvent() {} }) as Options,
  )

  function press(isConfirmed: boolean) {
    answer(isConfirmed)
    if (isConfirmed) options.confirmEvent()
    else options.cancelEvent()
  }

  return { options, handle, press }
}
