/*
 * Describes the list of registered residents for the record pages: its tabs, how a page of it is
 * loaded, what a card shows and which steps it offers. The `dlStatus` of a resident is looked up
 * once in a table of door states, and the stamp, the hint and the steps all follow from that
 * entry. Moving out asks for the arrears of the house first and ends the relation after a
 * confirmation.
 */
import { failureText } from '@platform/http'
import { toast } from '@platform/toast'
import type { Page } from '@platform/page'
import { getBillByHouseId } from '@estate/common/api/house/house'
import { getRegistrations, type Resident } from '@estate/common/api/house/residents'
import { HouseholdType } from '@estate/common/dictionaries'
import { ask } from '@estate/components/ask'
import DvConfirmDialog from '@estate/components/dv-confirm-dialog/dv-confirm-dialog.vue'
import { endRelation } from '@estate/components/resident/end-relation'
import type { RecordList, Step } from '@estate/components/record/record-pages'
import { navigateToPage } from '@estate/router/router'

/**
 * `canMoveOut` and `failure` also decide the steps of a card; with neither of them a card has no
 * step.
 */
interface DoorState {
  stamp?: string
  canMoveOut?: boolean
  /** Why the face can't open doors. */
  failure?: string
}

const badPicture = {
  stamp: 'common/icon_tenement_failure.png',
  failure: '图片不合规，请重新上传',
}

/** By `dlStatus`: how a face has come to the doors. */
const doorStates: Readonly<Record<string, DoorState>> = {
  '': { canMoveOut: true },
  1: { stamp: 'common/icon_tenement_success.png', canMoveOut: true },
  2: { stamp: 'common/icon_tenement_accredit.png' },
  0: badPicture,
  3: badPicture,
  4: { ...badPicture, failure: '授权异常，请联系物业处理' },
}

/**
 * A missing status is looked up as '', which allows moving out. A status outside the table gives
 * an empty state: no stamp, no hint and no step.
 */
const doorState = ({ dlStatus }: Resident): DoorState => doorStates[String(dlStatus ?? '')] ?? {}

/**
 * Arrears of 12.5 are shown as 12.50元; zero or less gets the plain question.
 */
const moveOutQuestion = (arrears: number) =>
  arrears > 0 ? `该房屋存在未缴纳物业费${arrears.toFixed(2)}元，确定迁出吗？` : '确定迁出吗？'

const moveOut = (page: Page): Step<Resident> => ({
  name: '迁出',
  async run({ houseId, relaId = '' }, send) {
    const bill = await page.loading(getBillByHouseId({ houseId }))
    // The page may have been left while the bill was loading, and then neither a toast nor a
    // question should appear.
    if (page.isGone) return
    // Without a bill the arrears are unknown, so the move stops here instead of asking as if
    // nothing were owed.
    if (!bill.success) return toast(failureText(bill))
    // A bill without an amount counts as no arrears.
    const content = moveOutQuestion(Number(bill.data?.theTotalAmountOfArrears ?? 0))
    if (await ask(DvConfirmDialog, { content })) await send(endRelation(relaId, '迁出'), { done: '迁出成功' })
  },
})

const uploadAgain: Step<Resident> = {
  name: '重传',
  // Nothing is changed here; the step just opens the picture page for this person.
  async run({ personId }) {
    if (await ask(DvConfirmDialog, { content: '确定重传吗？' }))
      navigateToPage('p-tenement-register-image', { personId })
  },
}

/** The residents whom staff have registered. */
export const registrationList = (page: Page): RecordList<Resident> => ({
  tabs: [
    { name: '全部', status: '' },
    { name: '授权失败', status: '2,9' },
  ],
  load: ({ status, current, size }) => getRegistrations({ dlStatus: status, current, size }),
  title: ({ personName }) => personName,
  // A household type without a name gives false instead of undefined.
  mark: ({ householdType }) => HouseholdType[householdType] ?? false,
  stamp: resident => doorState(resident).stamp,
  rows: [
    ['房屋', ({ houseName }) => houseName],
    [
      '人脸',
      () => undefined,
      {
        // The newer picture wins. With neither, the filter leaves an empty list and not a list
        // with an empty path.
        pictures: ({ picUrl, picNewUrl }) => [picNewUrl || picUrl].filter(Boolean) as string[],
        previews: ({ picUrl, picNewUrl }) => [(picUrl || picNewUrl) as string],
      },
    ],
    ['提示', resident => doorState(resident).failure, { isOptional: true, colour: '#f26b6b' }],
  ],
  // Moving out is looked at first, so a card never offers both steps. Status 1 gives 迁出, status 3
  // gives 重传, and status 2, which has a stamp alone, gives nothing.
  steps(resident) {
    const { canMoveOut, failure } = doorState(resident)
    if (canMoveOut) return [moveOut(page)]
    return failure ? [uploadAgain] : []
  },
})
