import { call, callList } from '../call'

/** Which doors somebody can pass. */
export interface PassPlan {
  planId: string | number
  planName: string
  /** Its rules are those of the newer pass service. */
  isNewPassService?: boolean | number
  projectPassPlanVo?: { macroIdArray?: string[] }
}

/** What a resident holds now; without a plan, nothing. */
export const getCurrentPass = call<{ planId?: string; expTime?: string } | undefined, { personId: string }>(
  'GET /pmd/house/serviceProprietorDevice/:personId',
)

export const getPassPlans = callList<PassPlan>('GET /pmd/house/listByType/1')

/** Whether somebody can be given the access of the owner of their house, and what that is. */
export interface OwnerPass {
  couldCopyOwnerProprietor?: boolean | number
  noCopyReason?: string
  planId?: string
  expTime?: string
  permissionValidityType?: string | number
  deviceIdArray?: string[]
}

export const getOwnerPass = call<OwnerPass, { personId: string; houseId: string }>(
  'GET /pmd/house/couldCopyOwnerProprietorDeviceNew/:personId/:houseId',
)

export interface Authorisation {
  effTime?: string
  expTime?: string
  isCopyOwner: boolean
  personId: string
  planId: string | number
  permissionValidityType?: string | number
  deviceIdArray: string[]
}

export const saveAuthorisation = call<unknown, Authorisation>('POST /pmd/house/saveApp')
