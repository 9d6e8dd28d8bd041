import { checkIsToReview, registerResident, type Resident } from '@estate/common/api/house/residents'
import { sendOnce } from '@estate/components/send-once'
import { makeEstateResult } from '@estate/common/api/request'
import { identityOf, presentText } from './resident-form'

/** Nobody is registered twice in a house. */
export function registerOnce(resident: Resident) {
  const { houseId, telephone = '', credentialNo = '', credentialType } = resident
  const credential = { credentialNo, credentialType: String(credentialType ?? ''), problem: '' }
  const asked = { houseId, ...identityOf({ telephone, credential })! }
  return sendOnce(
    ['resident', asked],
    () => registerResident({ ...resident, origin: '3' }),
    async () => {
      const { success, errMsg, data } = await checkIsToReview(asked)
      if (!success) return makeEstateResult<string>(errMsg)
      return Number(data?.reviewState) === 2 ? makeEstateResult<string>(presentText) : undefined
    },
  )
}
