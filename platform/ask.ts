import { h, nextTick, ref, type Component, type VNode } from 'vue'
import { workPage, type PageEntry } from './navigation'

let counter = 0

/** Puts a popup on a page, without a place in the page's template. It goes when it has closed, or by the returned function. */
function place(popup: Component, attributes: () => object, page: PageEntry | undefined) {
  const id = ++counter
  const remove = () => void page?.overlays.delete(id)
  page?.overlays.set(id, () => h(popup, { ...attributes(), onClosed: remove }))
  return remove
}

/** Places a popup component on the page that the user works on. `opens` gets what it exposes, and opens it. */
export const placePopup = (popup: Component, opens: (exposed: any) => void, attributes: object = {}) =>
  place(
    popup,
    () => ({ ...attributes, onVnodeMounted: (vnode: VNode) => opens(vnode.component!.exposed) }),
    workPage(),
  )

/**
 * Shows a popup component, made afresh for this question, and waits for the answer: the value of the event that
 * `answerEvent` names, or nothing when the popup closes without one. The component stands on the common popup.
 * Questions wait beneath a call, but for those that the call's own page asks.
 */
export async function askWith<Answer>(
  popup: Component,
  answerEvent: `on${string}`,
  options: object = {},
  page: PageEntry | undefined = workPage(),
): Promise<Answer | undefined> {
  if (!page) return undefined
  const show = ref(true)
  const answer = await new Promise<Answer | undefined>(resolve =>
    place(
      popup,
      () => ({
        ...options,
        show: show.value,
        [answerEvent]: resolve,
        onClose: () => resolve(undefined),
        onVnodeUnmounted: () => resolve(undefined),
      }),
      page,
    ),
  )
  show.value = false
  // From here on the back key is the page's again.
  await nextTick()
  return answer
}
