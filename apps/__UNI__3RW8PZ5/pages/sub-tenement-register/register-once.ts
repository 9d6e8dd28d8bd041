import {
  checkIsToReview,
  getHousePersonPage,
  registerResident,
  type Resident,
} from '@estate/common/api/house/residents'
import { sendOnce } from '@estate/components/send-once'
import { makeEstateResult } from '@estate/common/api/request'
import { identityOf, presentText } from './resident-form'

/** What went out last for a person in a house. */
const sentLast = new Map<string, string>()

/**
 * Nobody is registered twice in a house. After an earlier try that was stored, the refusal carries the person's id;
 * `isChanged`: what was stored then is not this resident.
 */
export async function registerOnce(resident: Resident) {
  const { houseId, telephone = '', credentialNo = '', credentialType } = resident
  const credential = { credentialNo, credentialType: String(credentialType ?? ''), problem: '' }
  const asked = { houseId, ...identityOf({ telephone, credential })! }
  const key = JSON.stringify(asked)
  const entered = JSON.stringify(resident)
  const answer = await sendOnce(
    ['resident', asked],
    () => {
      sentLast.set(key, entered)
      return registerResident({ ...resident, origin: '3' })
    },
    async () => {
      const { success, errMsg, data } = await checkIsToReview(asked)
      if (!success) return makeEstateResult<string>(errMsg)
      if (Number(data?.reviewState) !== 2) return undefined
      const found = telephone
        ? await getHousePersonPage({ current: 1, phone: telephone, houseId })
        : undefined
      return makeEstateResult(presentText, found?.data?.records[0]?.personId)
    },
  )
  return answer.isEarlier ? { ...answer, isChanged: sentLast.get(key) !== entered } : answer
}
