import type { RequestResult } from '@platform/http'
import { checkIsToReview, registerResident, type Resident } from '../../common/api/house/residents'
import { makeEstateResult } from '../../utils/request'
import { identityOf, presentText } from './resident-form'

/** What has been sent since the application started, by house and person. */
const sent = new Map<string, Promise<unknown>>()

/**
 * Who goes back before the answer, or never gets one, still has the filled form: before a second try the server tells
 * whether the first one was stored.
 */
export async function registerOnce(resident: Resident): Promise<RequestResult<string>> {
  const { houseId, telephone = '', credentialNo = '', credentialType } = resident
  const credential = { credentialNo, credentialType: String(credentialType ?? ''), problem: '' }
  const asked = { houseId, ...identityOf({ telephone, credential })! }
  const key = JSON.stringify(asked)
  if (sent.has(key)) {
    await sent.get(key)
    const { success, errMsg, data } = await checkIsToReview(asked)
    if (!success) return makeEstateResult(errMsg)
    if (Number(data?.reviewState) === 2) return makeEstateResult(presentText)
  }
  const request = registerResident({ ...resident, origin: '3' })
  sent.set(key, request)
  return request
}
