import { onScopeDispose, ref } from 'vue'

/**
 * How far the on-screen keyboard covers the page while a field has the focus. Where the system shrinks the page
 * instead, it is 0.
 */
export function useKeyboardHeight() {
  const keyboardHeight = ref(0)
  const viewport = window.visualViewport
  const measure = () => (keyboardHeight.value = Math.round(window.innerHeight - viewport!.height))

  function blurred() {
    viewport?.removeEventListener('resize', measure)
    keyboardHeight.value = 0
  }
  onScopeDispose(blurred)

  return {
    keyboardHeight,
    focused: () => viewport?.addEventListener('resize', measure),
    blurred,
  }
}
