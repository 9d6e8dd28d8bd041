import { h, type Component, type VNode } from 'vue'
import { topPage } from './navigation'

let counter = 0

/**
 * Opens a popup component on the page on top, made afresh for this question, and waits for the answer: the value
 * of the event that `answerEvent` names, or nothing when the popup closes without one. The component exposes
 * `open` and stands on the common popup.
 */
export function askWith<Answer>(
  popup: Component,
  answerEvent: `on${string}`,
  options: object = {},
): Promise<Answer | undefined> {
  const page = topPage()
  if (!page) return Promise.resolve(undefined)
  const id = ++counter
  return new Promise(resolve => {
    const withoutAnswer = () => resolve(undefined)
    page.overlays.set(id, () =>
      h(popup, {
        ...options,
        [answerEvent]: resolve,
        'onUpdate:show': (isShown: boolean) => isShown || withoutAnswer(),
        onClosed: () => page.overlays.delete(id),
        onVnodeMounted: (vnode: VNode) => vnode.component!.exposed!.open(),
        onVnodeUnmounted: withoutAnswer,
      }),
    )
  })
}
