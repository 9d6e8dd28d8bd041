/*
 * Gives an owner the list and the detail page of visits to decide on. Both load through
 * `withHouses`, which fills one shared list of approved houses, and both take their buttons from
 * `steps`, which reads that list. Passing a visit may first ask for a house and check the
 * permission for it; refusing needs neither.
 */
import { failureText } from '@platform/http'
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import { shallowRef } from 'vue'
import { getHousePage } from '@estate/common/api/house/house'
import {
  getPersonPermissions,
  getVisitorDetail,
  getVisitsToOwner,
  passVisitAudit,
  rejectVisitAudit,
  type VisitorInvitation,
} from '@estate/common/api/visit/visit'
import { chooseOne } from '@estate/components/choose-one'
import type { RecordDetail, RecordList, Step } from '@estate/components/record/record-pages'
import { visitDetailRows, visitRow, visitSections, visitStamp } from '@estate/components/visit/visit-rows'
import { findOwnPerson } from '@estate/pages/sub-dock-home/enter-project'
import { navigateToPage } from '@estate/router/router'
import { houseText } from '@estate/utils/text'

interface House {
  id: string
  name: string
}

/** In whose name the visit is approved: with several houses the owner says for which one, and must be allowed to. */
async function chooseHouse(houses: House[], page: Page): Promise<string | undefined> {
  // No choice ends it here, before any request is made.
  const houseId = (await chooseOne(houses))?.id
  if (!houseId) return undefined
  const { data: personId } = await page.loading(findOwnPerson())
  if (!personId) return houseId // only the server knows who this is, and decides
  const answer = await page.loading(getPersonPermissions({ personId, houseId }))
  if (!answer.success) toast(failureText(answer))
  // A refused permission and a page left in the meantime both give undefined, so the caller sends
  // nothing.
  return answer.success && answer.data && !page.isGone ? houseId : undefined
}

const refuse: Step<VisitorInvitation> = {
  name: '拒绝',
  run: ({ visitId }, send) => send(rejectVisitAudit({ visitId }), { done: '已拒绝', leaves: true }),
}

const pass = (houses: House[]): Step<VisitorInvitation> => ({
  name: '通过',
  async run({ visitId }, send, page) {
    // With one house there is no question, and `visitHouseId` goes out undefined.
    const visitHouseId = houses.length > 1 ? await chooseHouse(houses, page) : undefined
    // Tells a question without result from the single house, where undefined is normal and the
    // visit is still passed.
    if (houses.length > 1 && !visitHouseId) return
    await send(passVisitAudit({ visitId, visitHouseId }), { done: '已通过', leaves: true })
  },
})

/** What an owner decides on. Only who has an approved house may let somebody in. */
export function useVisitAudit() {
  // Undefined means not loaded yet; an empty array means loaded, with no approved house.
  const houses = shallowRef<House[]>()

  async function loadHouses() {
    const answer = await getHousePage({ current: 1, size: 500 })
    // `houses` stays undefined after a failure, so the next load of visits tries again. Until then
    // only 拒绝 is offered.
    if (!answer.success) return toast(failureText(answer))
    houses.value = answer.data.records
      .filter(({ auditStatus }) => String(auditStatus) === '2')
      .map(house => ({ id: house.houseId, name: houseText(house) }))
  }

  /** The buttons come with the visits: none takes the place of another under the user's finger. */
  async function withHouses<Answer>(request: Promise<Answer>) {
    // The visits were requested before this call, so both requests run side by side and only the
    // answer is held back. An empty array counts as loaded and isn't fetched again.
    if (!houses.value) await loadHouses()
    return request
  }

  const steps = ({ auditStatus }: VisitorInvitation) => {
    // Only unaudited visits can be decided on.
    if (auditStatus !== '0') return []
    return houses.value?.length ? [refuse, pass(houses.value)] : [refuse]
  }

  const list: RecordList<VisitorInvitation> = {
    tabs: [
      { name: '全部', status: '' },
      { name: '未审核', status: '0' },
      { name: '物业审核', status: '1' },
      { name: '已通过', status: '2' },
      { name: '未通过', status: '9' },
    ],
    load: ({ status, current, size }) => withHouses(getVisitsToOwner({ status, current, size })),
    title: ({ visitorName }) => visitorName,
    // A passed visit whose visitor has left gets the grey stamp in the list; the detail page uses
    // `visitStamp` alone.
    stamp: visit =>
      visit.auditStatus === '2' && visit.isLeave === '1'
        ? 'common/icon_label_sign_off_grey.png'
        : visitStamp(visit),
    rows: [
      visitRow.type,
      visitRow.time,
      visitRow.phone,
      visitRow.host,
      visitRow.plate,
      visitRow.reason,
      visitRow.count,
    ],
    open: ({ visitId }) => navigateToPage('h-visit-audit-detail', { visitId }),
    steps,
  }

  const detail: RecordDetail<VisitorInvitation> = {
    load: ({ visitId = '' }) => withHouses(getVisitorDetail({ visitId })),
    stamp: visitStamp,
    rows: visitDetailRows,
    sections: visitSections,
    steps,
  }

  return { list, detail }
}
