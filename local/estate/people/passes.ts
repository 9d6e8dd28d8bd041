/*
 * Decides which doors a resident may pass, with one pass per person in estate.passes, keyed by
 * person id. A pass gets its doors from the shared list of plan devices or from a list handed in
 * when the owner's pass is copied. The copy query supplies such a list, and saving stores it.
 */
import { personNamed } from './people'
import { makeId } from '../ids'
import { find, Refusal, type Services } from '../services'
import { passPlanRows } from '../tables/pass-plans'
import { approvedOwner, foreverTime } from './relations'

/** What a resident can pass: a plan, or the doors of the owner. */
export interface Pass {
  planId: string
  expTime?: string
  permissionValidityType?: string
  deviceIdArray: string[]
}

/**
 * Ids follow the position of the row: the first is '1', which the seeded passes refer to.
 * Reordering the rows would give stored passes a different plan.
 */
const plans = passPlanRows.map(([planName, macroIdArray, isNewPassService = false], index) => ({
  planId: String(index + 1),
  planName,
  isNewPassService,
  projectPassPlanVo: { macroIdArray },
}))

/** The doors of every plan. */
const planDevices = [1, 2, 3].map(number => makeId('device', 1000 + number))

/** Owners who can already pass. */
export const seedPasses = () =>
  new Map<string, Pass>(
    ['林晓梅', '许静怡'].map(name => [
      personNamed(name).id,
      { planId: '1', expTime: foreverTime, permissionValidityType: '0', deviceIdArray: planDevices },
    ]),
  )

/**
 * Choosing this id takes the pass away; it is tested before the plan lookup because no plan has
 * it.
 */
const noPlan = '-1'

export const passServices: Services = {
  'GET /pmd/house/listByType/1': () => plans,

  'GET /pmd/house/serviceProprietorDevice/:personId': ({ estate, params }) =>
    estate.passes.get(params.personId!) ?? {},

  'GET /pmd/house/couldCopyOwnerProprietorDeviceNew/:personId/:houseId': ({ estate, params }) => {
    // Copying needs both an approved owner of the house and a pass stored for that owner.
    const owner = approvedOwner(estate.relations, params.houseId)
    const pass = owner && estate.passes.get(owner.personId)
    return pass
      ? { couldCopyOwnerProprietor: true, ...pass }
      : { couldCopyOwnerProprietor: false, noCopyReason: '业主暂无通行权限，无法复制' }
  },

  'POST /pmd/house/saveApp': call => {
    const { estate, body } = call
    const { personId, planId, expTime, permissionValidityType } = body
    find(estate.relations, 'personId', personId, '住户')
    if (String(planId) === noPlan) return void estate.passes.delete(personId)
    const plan = find(plans, 'planId', planId, '通行方案')
    // Without isCopyOwner the doors are the same whichever plan is chosen. A copy with a missing
    // or empty list is refused below, so no pass without doors is saved here.
    const deviceIdArray: string[] = body.isCopyOwner ? (body.deviceIdArray ?? []) : planDevices
    if (!deviceIdArray.length) throw new Refusal('业主暂无通行权限，无法复制')
    estate.passes.set(personId, { planId: plan.planId, expTime, permissionValidityType, deviceIdArray })
  },
}
