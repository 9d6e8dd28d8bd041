import { usePage } from '@platform/page'
import { ask } from './ask'
import DvConfirmDialog from './dv-confirm-dialog/dv-confirm-dialog.vue'

/** Asks before the user goes back from a page with entries that would be lost. Without a question the page is left. */
export function useLeaveQuestion(question: () => string | false | undefined) {
  const page = usePage({
    back() {
      const title = question()
      if (title) ask(DvConfirmDialog, { title }).then(isSure => isSure && page.close())
      return !!title
    },
  })
}
