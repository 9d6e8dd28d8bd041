/*
 * Loads one application, holds what staff choose for it and carries out the approval. Loading
 * looks for an approved owner and sets the first days of access; both must have happened before a
 * decision, because refusal and approval alike send the application merged with these choices. The
 * days are edited on another page, which reports back through an event.
 */
import { mayBeDone } from '@platform/http'
import { usePage } from '@platform/page'
import { reactive, ref, shallowRef } from 'vue'
import { getHouseMembers, type HouseRelation } from '@estate/common/api/house/house'
import {
  getHouseholdApplication,
  verifyHouseholdApplication,
  type Resident,
} from '@estate/common/api/house/residents'
import { getPersonByPhone } from '@estate/common/api/person/person'
import { ask } from '@estate/components/ask'
import DvConfirmDialog from '@estate/components/dv-confirm-dialog/dv-confirm-dialog.vue'
import { credentialRow } from '@estate/components/credential/credential'
import { newOwnerChange } from '@estate/components/resident/owner-change'
import { decide } from '@estate/components/record/decide'
import { recordOf } from '@estate/components/record/record-of'
import type { RecordDetail } from '@estate/components/record/record-pages'
import { navigateToPage, router } from '@estate/router/router'
import { accessOf, approvalOf, existingOwner, withChoices } from './approval'
import { applicantRows, applicationStamp } from './check-list'

/** One application for a house, and what staff choose for its approval. */
export function useApproval() {
  const page = usePage()
  const hasKnownCard = ref(false)
  const owner = shallowRef<HouseRelation>()
  const choices = reactive({ pwdStatus: '0', access: { firstDay: '', endDay: '' }, change: newOwnerChange() })
  /** The state for which the choices were begun; a reload doesn't lose them. */
  let begun = ''
  /** An approval has been stored, or nobody knows. */
  let mayBeApproved = false

  async function loadKnownCard({ telephone: phone, credentialPicFront }: Resident) {
    // The hint is needed only where the application has no picture of its own and a number to look
    // the person up by.
    if (!phone || credentialPicFront) return
    const { data } = await getPersonByPhone({ phone })
    hasKnownCard.value = !!data?.credentialPicFront
  }

  async function load() {
    const relaId = recordOf<Resident>(page.query.data)?.relaId ?? ''
    const answer = await getHouseholdApplication({ relaId })
    if (!answer.success || !answer.data) return answer
    const { householdType, houseId, auditStatus } = answer.data
    // Not awaited, so the application shows at once; the hint row follows when the answer comes.
    loadKnownCard(answer.data)
    if (String(householdType) === '1' && ['1', '9'].includes(String(auditStatus))) {
      // Without them a second owner could be approved unseen.
      const members = await getHouseMembers({ houseId })
      // The failed answer takes the place of the application, without its data, which would be
      // members and not a resident.
      if (!members.success) return { ...members, data: undefined }
      owner.value = existingOwner(members.data, answer.data)
    } else owner.value = undefined
    // The first load in state 1 sets the days. A reload in state 1 keeps what staff have edited
    // since; a change to 9 begins again from the record.
    if (begun !== String(auditStatus)) choices.access = accessOf(answer.data)
    begun = String(auditStatus)
    return answer
  }

  // Without another owner the change is undefined, and spreading that adds nothing.
  const held = (application: Resident) =>
    withChoices(application, choices.pwdStatus, owner.value && choices.change)

  /** Access is offered only after an approval, also after one whose answer got lost. */
  async function isApproved({ relaId = '' }: Resident) {
    const { data } = await page.loading(getHouseholdApplication({ relaId }))
    // A question that fails has no data and counts as not approved.
    return String(data?.auditStatus) === '2'
  }

  async function approve(application: Resident) {
    if (!(await ask(DvConfirmDialog, { content: '是否确认通过审核？' }))) return
    const approved = approvalOf(held(application), choices.access)
    // Sent once: decide gets the promise itself, and awaiting it again below only reads the same
    // answer.
    const request = verifyHouseholdApplication(approved)
    const delay = await decide(page, request, '认证通过')
    const answer = await request
    // Without a network the question fails like the approval, and a second try is refused as a repetition.
    mayBeApproved ||= mayBeDone(answer)
    // A refused answer may still mean success: if the first try was stored but its answer got
    // lost, the second is refused, yet the flag is still set from the first and the server is
    // asked for the state. Only state 2 leads on to the result.
    if (answer.success || (mayBeApproved && (await isApproved(application)))) {
      const query = { data: JSON.stringify(approved) }
      page.replace(router.get('p-tenement-check-result')!, { query })
    } else if (delay !== undefined) page.close(delay)
  }

  const detail: RecordDetail<Resident> = {
    load,
    title: ({ address }) => address as string | undefined,
    stamp: applicationStamp,
    rows: [
      ...applicantRows,
      credentialRow,
      ['证件照片', () => hasKnownCard.value && '已有身份证照片', { isOptional: true }],
      [
        '未通过原因',
        ({ auditStatus, auditReason }) => String(auditStatus) === '9' && (auditReason || '-'),
        { isOptional: true },
      ],
    ],
    steps: ({ auditStatus }) =>
      String(auditStatus) === '1'
        ? [
            {
              name: '拒绝',
              // The refusal page sends back the record it is given, so the choices have to be
              // merged in here.
              run: application =>
                navigateToPage('p-tenement-refuse', { data: JSON.stringify(held(application)) }),
            },
            { name: '通过', run: approve },
          ]
        : [],
  }

  function changeAccess() {
    const { firstDay, endDay } = choices.access
    // Type 1 stands for access with a last day, 0 for access without one, when endDay is empty.
    navigateToPage(
      'p-tenement-time-update',
      { startTime: firstDay, endTime: endDay, type: endDay ? 1 : 0 },
      {
        updatePermission({ startTime, endTime, type }: { startTime: string; endTime: string; type: number }) {
          // With another type the end time is dropped, so a date still present there can't limit
          // access that has no end.
          choices.access = { firstDay: startTime, endDay: type === 1 ? endTime : '' }
        },
      },
    )
  }

  return { detail, owner, choices, changeAccess }
}
