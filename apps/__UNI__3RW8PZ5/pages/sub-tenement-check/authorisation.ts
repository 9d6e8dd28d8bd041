import { dayOf } from '@platform/dates'
import type { Authorisation, getCurrentPass, OwnerPass, PassPlan } from '@estate/common/api/house/access'
import type { Resident } from '@estate/common/api/house/residents'
import { endOf } from '@estate/components/resident/access-days'
import { isSame } from '@estate/utils/same'

export const noPlan: PassPlan = { planId: -1, planName: '暂不授权' }

const rules: Readonly<Record<string, string>> = {
  GATE: '区口规则 所有区口门禁',
  FRAME_GATE: '区口规则 所有公共区口门禁+住户所在组团区口门禁',
  UNIT_LADDER: '梯口规则 住户所在楼栋单元梯口门禁',
  BUILDING_LADDER: '梯口规则 住户所在楼栋梯口门禁',
  UNIT_LIFT: '梯控规则 所属楼栋单元所在楼层权限',
}
const newRules: Readonly<Record<string, string>> = {
  HOUSEHOLD_GATE: '区口规则 住户所在空间区口门禁',
  GATE: '区口规则 所有公共区口门禁+住户所在组团区口门禁',
  HOUSEHOLD_LADDER: '梯口规则 住户所在空间梯口门禁',
  BUILDING_LADDER: '梯口规则 住户所在楼栋梯口门禁',
  BUILDING_UNIT_LADDER: '梯口规则 住户所在楼栋单元梯口门禁',
  UNIT_LIFT: '梯控规则 所属楼栋单元所在楼层权限',
  AREA_GATE: '区口规则 管辖区域所在空间区口门禁',
  AREA_LADDER: '梯控规则 管辖区域所在空间梯口门禁',
  ALL_LADDER: '梯控规则 所有梯口门禁',
  ALL_GATE: '区口规则 所有区口门禁',
}

/** What a plan lets pass, a line for each rule; an unknown rule has an empty one. */
export const ruleTexts = (plan?: PassPlan): string[] =>
  (plan?.projectPassPlanVo?.macroIdArray ?? []).map(
    code => (plan!.isNewPassService ? newRules : rules)[code] ?? '',
  )

/** What can be chosen for a resident. */
export interface Offer {
  resident: Resident
  plans: PassPlan[]
  /** What the resident holds now. */
  current?: Awaited<ReturnType<typeof getCurrentPass>>['data']
  /** The access of the owner of the house, for those who live with one. */
  owner?: OwnerPass
}

export interface Choice {
  plan?: PassPlan
  isCopy: boolean
  expTime?: string
}

const isPlan = (id?: string | number) => (plan: PassPlan) => isSame(plan.planId, id)

/** The end of that day; without one, that of the resident's own record. */
const endOfDay = ({ resident }: Offer, time?: string) =>
  time ? endOf(dayOf(time)) : (resident.expTime as string)

/** What the resident holds, or else the first plan. */
export function firstChoice(offer: Offer): Choice {
  const plan = offer.plans.find(isPlan(offer.current?.planId)) ?? offer.plans[0]
  return { plan, isCopy: false, expTime: offer.resident.expTime as string }
}

export function toggleCopy(offer: Offer, { isCopy, plan }: Choice): Choice {
  const { owner, current } = offer
  if (!isCopy) {
    const ownerPlan = offer.plans.find(isPlan(owner?.planId)) ?? plan
    return { plan: ownerPlan, isCopy: true, expTime: endOfDay(offer, owner?.expTime) }
  }
  const own = firstChoice(offer)
  return current?.planId ? { ...own, expTime: endOfDay(offer, current.expTime) } : own
}

/** The owner's plan brings the owner's doors, where they may be copied. */
export function choosePlan(offer: Offer, plan: PassPlan): Choice {
  const { owner, resident } = offer
  const isCopy = !!owner?.couldCopyOwnerProprietor && isPlan(owner.planId)(plan)
  return { plan, isCopy, expTime: isCopy ? endOfDay(offer, owner.expTime) : (resident.expTime as string) }
}

/** The choice takes the place of another plan. */
export const replacesPlan = ({ current }: Offer, { plan }: Choice) =>
  !!current?.planId && !isSame(current.planId, plan?.planId)

export const authorisationOf = ({ resident, owner }: Offer, choice: Choice): Authorisation => ({
  effTime: resident.effTime as string,
  expTime: choice.expTime,
  isCopyOwner: choice.isCopy,
  personId: resident.personId ?? '',
  planId: choice.plan!.planId,
  permissionValidityType: (choice.isCopy ? owner : resident)?.permissionValidityType as string,
  deviceIdArray: (choice.isCopy && owner?.deviceIdArray) || [],
})
