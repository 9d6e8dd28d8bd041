import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { ref } from 'vue'
import { getAuthorizedFace, putAuthorizedFace } from '@estate/common/api/face/face'
import { navigateToPage } from '@estate/router/router'
import { ask } from '../ask'
import FaceProtocolDialog from './face-protocol-dialog.vue'

/**
 * The user's agreement to the collection of face pictures, as an owner ("YZ") or as staff ("WY"). The page shows
 * `face-consent`, calls `isGiven` before it takes a picture or saves one, and `record` before anything is stored.
 */
export function useFaceConsent(as: 'YZ' | 'WY' = 'YZ') {
  const page = usePage()
  let underWay = Promise.resolve()
  /** Until the server knows of an agreement. */
  const isNeeded = ref(true)
  const isTicked = ref(false)

  /** Whoever has a stored picture has agreed before. */
  const load = (hasPicture?: boolean) => (underWay = askServer(hasPicture))

  async function askServer(hasPicture = false) {
    const { data } = await getAuthorizedFace()
    const answer = as === 'YZ' ? data?.authorizedFaceYz : data?.authorizedFaceWy
    isNeeded.value = !hasPicture && String(answer) !== '1'
  }

  const openAgreement = () =>
    navigateToPage(
      'c-face-protocol',
      {},
      { eventConfirm: () => (isTicked.value = true), eventCancel: () => (isTicked.value = false) },
    )

  /** True when nothing stands in the way. Else the user is asked to tick the agreement, and taps again. */
  async function isGiven() {
    await page.loading(underWay)
    if (page.isGone) return false
    if (!isNeeded.value || isTicked.value) return true
    ask(FaceProtocolDialog, { textClickEvent: openAgreement }).then(isConfirmed => {
      if (isConfirmed) isTicked.value = true
    })
    return false
  }

  /** Tells the server of the agreement, if it needs to know. False: it didn't take it, and the user has read why. */
  async function record(): Promise<boolean> {
    if (!isNeeded.value) return true
    const { success, errMsg } = await putAuthorizedFace('1', as)
    if (success) isNeeded.value = false
    else toast(errMsg || '操作失败')
    return success
  }

  return { isNeeded, isTicked, load, openAgreement, isGiven, record }
}

export type FaceConsent = ReturnType<typeof useFaceConsent>
