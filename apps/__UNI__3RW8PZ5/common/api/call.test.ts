/*
 * Checks the exact method, address and body that the API functions hand to `fetch`. Each row calls
 * one function, and its title doubles as the expected request line. Together the rows cover
 * encoded path values, values moved into the query, fixed values added by the functions, and the
 * project id taken from the store.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { globalData } from '@estate/config/environment'
import { useMainStore } from '@estate/store/main'
import { checkNewPhoneCode } from './account/account'
import { completeMaintenance, type MaintainOrder } from './equipment/maintenance'
import { putAuthorizedFace } from './face/face'
import { applyHouseBinding, deleteHouseRelation } from './house/house'
import { getPatrolCheckDetails } from './patrol/check'
import { checkCredentialExists } from './person/person'
import { getProjectConfig } from './project/project'
import { passVisitorByStaff, rejectVisitAudit } from './visit/visit'

beforeEach(() => {
  setActivePinia(createPinia())
  globalData.baseHostUrl = ''
  // Differs from the "19" in a row below, so it shows which one wins: a project named by the
  // caller is kept, and "18" fills in only where none is given.
  useMainStore().projectId = '18'
})

/**
 * The slash in the number has to arrive as %2F, or it would split the path into one more segment.
 */
const number = { credentialNo: 'E1/2', houseId: '5', credentialType: '414' }

// A row without a third entry expects no body at all. That differs from "{}", which is sent when a
// PUT has used up all its values in the address.
test.each<[string, () => unknown, string?]>([
  ['GET /pmd/person/isExistCredentialNo/E1%2F2/5/414?relaId=', () => checkCredentialExists(number)],
  ['DELETE /pmd/house/9', () => deleteHouseRelation({ relaId: '9' })],
  [
    'POST /pmd/house',
    () => applyHouseBinding({ houseId: '5', origin: '2' }),
    '{"codeType":"YZ_BIND_HOUSE","origin":"2","originEx":"2","houseId":"5"}',
  ],
  ['PUT /pmd/visitor/reject-audit', () => rejectVisitAudit({ visitId: '7' }), '{"visitId":"7"}'],
  ['PUT /pmd/visitor/staff/pass/7?isAutoDelay=1', () => passVisitorByStaff({ visitId: '7', isAutoDelay: 1 })],
  ['PUT /pmd/user/putAuthorizedFace?authorizedFace=1&type=YZ', () => putAuthorizedFace()],
  [
    'PUT /pmd/mobile/checkNewPhoneQRCode/139?code=1%262&codeType=YZ_UPDATE_PHONE',
    () => checkNewPhoneCode('139', '1&2'),
    '{}',
  ],
  ['POST /pmd/app/patrol/check/details?workOrderNo=R1', () => getPatrolCheckDetails({ workOrderNo: 'R1' })],
  ['GET /pmd/projectConfig/getByProjectId/18', () => getProjectConfig()],
  [
    'POST /app/maintenanceApp/completionFeedback',
    () => completeMaintenance({ orderNo: 'R1', status: 3, projectId: '19' } as MaintainOrder),
    '{"orderNo":"R1","status":3,"projectId":"19"}',
  ],
  [
    'POST /app/maintenanceApp/completionFeedback',
    () => completeMaintenance({ orderNo: 'R1', status: 3 } as MaintainOrder),
    '{"orderNo":"R1","status":3,"projectId":"18"}',
  ],
])('%s', async (request, send, body) => {
  // Builds a new response for each call, since a response body can be read only once.
  const fetched = vi.spyOn(globalThis, 'fetch').mockImplementation(async () => new Response('{"code":0}'))
  await send()
  const [address, options] = fetched.mock.lastCall as [string, RequestInit]
  expect([`${options.method} ${address}`, options.body]).toEqual([request, body])
})
