import { h, type Component, type VNode } from 'vue'
import { workPage, type PageEntry } from './navigation'

let counter = 0

/**
 * Puts a popup component on a page, as a rule the one that the user works on, without a place in its template.
 * `opens` gets what the component exposes, and opens it. It goes when it has closed, or by the returned function.
 */
export function placePopup(
  popup: Component,
  opens: (exposed: any) => void,
  attributes: object = {},
  page = workPage(),
): () => void {
  const id = ++counter
  const remove = () => void page?.overlays.delete(id)
  page?.overlays.set(id, () =>
    h(popup, {
      ...attributes,
      onClosed: remove,
      onVnodeMounted: (vnode: VNode) => opens(vnode.component!.exposed),
    }),
  )
  return remove
}

/**
 * Opens a popup component, made afresh for this question, and waits for the answer: the value of the event that
 * `answerEvent` names, or nothing when the popup closes without one. The component exposes `open` and stands on the
 * common popup. Questions wait beneath a call, but for those that the call's own page asks.
 */
export function askWith<Answer>(
  popup: Component,
  answerEvent: `on${string}`,
  options: object = {},
  page: PageEntry | undefined = workPage(),
): Promise<Answer | undefined> {
  if (!page) return Promise.resolve(undefined)
  return new Promise(resolve => {
    const withoutAnswer = () => resolve(undefined)
    placePopup(
      popup,
      exposed => exposed.open(),
      {
        ...options,
        [answerEvent]: resolve,
        'onUpdate:show': (isShown: boolean) => isShown || withoutAnswer(),
        onVnodeUnmounted: withoutAnswer,
      },
      page,
    )
  })
}
