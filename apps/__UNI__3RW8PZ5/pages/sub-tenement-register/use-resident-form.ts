import { failureText } from '@platform/http'
import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { reactive, useTemplateRef } from 'vue'
import { getHouseHaveOwner, getHouseMembers } from '@estate/common/api/house/house'
import { checkIsToReview, type Resident } from '@estate/common/api/house/residents'
import { getPersonByPhone } from '@estate/common/api/person/person'
import type DvConfirmDialog from '@estate/components/dv-confirm-dialog/dv-confirm-dialog.vue'
import type { ChosenHouse } from '@estate/components/house-picker/house-select.vue'
import { isResidentNumber } from '@estate/components/resident/phone'
import { importQuestion } from '@estate/components/resident/questions'
import { navigateToPage } from '@estate/router/router'
import { useMainStore } from '@estate/store/main'
import { identityOf, newResidentForm, presentText, reviewKey } from './resident-form'

/** The registration form and what the server tells of the house and the person as they are entered. */
export function useResidentForm(stored?: Resident) {
  const page = usePage()
  const latestHouse = page.latest()
  const latestReview = page.latest()
  /** Its place is in the form: an answer may come while another page is open. */
  const question = useTemplateRef<InstanceType<typeof DvConfirmDialog>>('question')
  const form = reactive(newResidentForm(stored))
  form.isPoliceInformed = useMainStore().policeEnable === '1'
  /** Who is registered already need not be asked about. */
  const storedKey = stored && reviewKey(form)

  async function loadHouse() {
    const { houseId } = form
    const isLatest = latestHouse()
    Object.assign(form, { hasOwner: undefined, members: [] })
    const [owner, members] = await Promise.all([getHouseHaveOwner({ houseId }), getHouseMembers({ houseId })])
    if (!isLatest()) return
    if (owner.success) form.hasOwner = !!owner.data
    form.members = members.data ?? []
  }
  if (stored) loadHouse()

  function forgetPerson() {
    if (!form.telephone) form.credential.credentialNo = ''
    takeNumber('')
  }

  async function askForReview(relaId?: string) {
    const options = { title: '提示', content: '此住户已自行申请入住，是否前往审核', isMask: false }
    const isWanted = await question.value!.ask(options)
    forgetPerson()
    if (isWanted) navigateToPage('p-tenement-check-detail', { data: JSON.stringify({ relaId }) })
  }

  /** The name and the picture of a person whom the estate knows. */
  async function importPerson(phone: string, isLatest: () => boolean) {
    const { success, data } = await getPersonByPhone({ phone })
    if (!isLatest() || !success || !data || form.importedNumber) return
    const isImported = await question.value!.ask(importQuestion)
    if (!isLatest()) return
    if (!isImported) return takeNumber('')
    form.importedNumber = phone
    form.personName = data.personName
    // The document that was entered is another person's.
    form.credential = newResidentForm(stored).credential
    if (data.picUrl) form.picUrl = data.picUrl
  }

  /** Of whom the server was asked last, and when that is settled. */
  let asked = { of: '', isSettled: Promise.resolve() }

  /** What the server knows of the person in this house; nobody is asked about twice. */
  function review(): Promise<void> {
    const of = reviewKey(form)
    if (of !== asked.of) asked = { of, isSettled: reviewNow(of) }
    return asked.isSettled
  }

  async function reviewNow(of: string) {
    const { houseId, telephone } = form
    const identity = identityOf(form)
    const isLatest = latestReview()
    if (!houseId || !identity || of === storedKey || (telephone && !isResidentNumber(telephone))) return
    const answer = await checkIsToReview({ houseId, ...identity })
    if (!isLatest()) return
    if (!answer.success) {
      asked.of = ''
      return toast(failureText(answer))
    }
    const { reviewState = 0, relaId } = answer.data ?? {}
    form.review = { of, state: Number(reviewState) }
    if (form.review.state === 3) await askForReview(relaId)
    else if (form.review.state === 2) toast(presentText)
    else if (form.review.state === 1 && telephone) await importPerson(telephone, isLatest)
  }

  /** Another number is another person: nothing of an imported one stays. */
  function takeNumber(telephone: string) {
    latestReview.forget()
    asked.of = ''
    form.telephone = telephone
    if (form.importedNumber && form.importedNumber !== telephone) {
      const { personName, picUrl, takenFace, credential } = newResidentForm(stored)
      Object.assign(form, { importedNumber: '', personName, picUrl, takenFace, credential })
    }
    if (telephone.length < 11) return
    if (isResidentNumber(telephone)) review()
    else toast('手机号码无效')
  }

  const chooseHouse = () =>
    navigateToPage(
      'p-build-select',
      { k: 2 },
      {
        choseHouseRefresh({ name, model }: ChosenHouse) {
          Object.assign(form, { houseId: model.entityId, houseName: name })
          loadHouse()
          review()
        },
      },
    )

  return { form, review, takeNumber, chooseHouse }
}
