import { workPage, type PageEntry } from './navigation'

/**
 * Shows the loading indicator on a page and returns the way to take it away. The page takes no touch until all who
 * asked for the indicator have done so. It goes with its page and never moves to another one.
 */
export function showLoading(text = '', page: PageEntry | undefined = workPage()): () => void {
  if (!page || page.isClosed) return () => {}
  const holder = { text }
  page.loading.value = [...page.loading.value, holder]
  return () => {
    page.loading.value = page.loading.value.filter(other => other !== holder)
  }
}

type Work<T> = Promise<T> | (() => Promise<T>)

/** Waits for a piece of work and then calls `done`, whatever its end. */
export async function finish<T>(work: Work<T>, done: () => void): Promise<T> {
  try {
    return await (typeof work === 'function' ? work() : work)
  } finally {
    done()
  }
}

/**
 * The indicator for as long as a piece of work takes. Components use `page.loading` instead: after a pause, the page
 * on top may be another one.
 */
export const whileLoading = <T>(work: Work<T>, text?: string, page?: PageEntry) =>
  finish(work, showLoading(text, page))

/** Takes away every indicator of the page that the user works on. */
export function hideLoading() {
  const page = workPage()
  if (page) page.loading.value = []
}
