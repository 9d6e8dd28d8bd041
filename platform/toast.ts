import { shallowRef } from 'vue'

export interface ToastOptions {
  icon?: 'success' | 'error'
  /** Milliseconds. */
  duration?: number
  /** Blocks touches while it shows. */
  mask?: boolean
}

export const shownToast = shallowRef<({ text: string } & ToastOptions) | undefined>()
let timer: ReturnType<typeof setTimeout> | undefined

/** One short message at a time; a later one replaces it. An empty text shows nothing. */
export function toast(text: unknown, options: ToastOptions = {}) {
  if (text === undefined || text === null || text === '') return
  clearTimeout(timer)
  shownToast.value = { text: String(text), ...options }
  timer = setTimeout(hideToast, options.duration ?? 1500)
}

export function hideToast() {
  clearTimeout(timer)
  shownToast.value = undefined
}
