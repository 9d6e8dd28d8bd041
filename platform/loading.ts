import { topPage } from './navigation'

/**
 * Shows the loading indicator on the page that is on top and returns the way to take it away. The indicator
 * stays until all who asked for it have done so, or the page goes.
 */
export function showLoading(text = '', mask = true): () => void {
  const page = topPage()
  if (!page) return () => {}
  const holder = { text, mask }
  page.loading.value = [...page.loading.value, holder]
  return () => {
    page.loading.value = page.loading.value.filter(other => other !== holder)
  }
}

/** The indicator for as long as a piece of work takes, whatever its end. */
export async function whileLoading<T>(work: Promise<T> | (() => Promise<T>), text = ''): Promise<T> {
  const done = showLoading(text)
  try {
    return await (typeof work === 'function' ? work() : work)
  } finally {
    done()
  }
}

/** Takes away every indicator of the page on top. */
export function hideLoading() {
  const page = topPage()
  if (page) page.loading.value = []
}
