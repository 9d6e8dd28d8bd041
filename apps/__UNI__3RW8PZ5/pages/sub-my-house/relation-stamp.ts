import { dayOf, momentOf } from '@platform/dates'
import type { HouseRelation } from '@estate/common/api/house/house'
import { today } from '@estate/components/resident/access-days'

const expired = 'common/icon_house_expired.png'

function pendingOrEnded({ auditStatus, isOwnerAudit }: HouseRelation) {
  if (String(auditStatus) === '3') return 'common/icon_finish_back.png'
  if (String(auditStatus) !== '1') return 'common/icon_accept_check_failure.png'
  return Number(isOwnerAudit) === 1
    ? 'common/icon_wait_owern_check.png'
    : 'common/icon_pending_property_review.png'
}

/** The state of the user's own relation: a lease holds to the end of its last day. */
export function houseStamp(relation: HouseRelation): string {
  if (String(relation.auditStatus) !== '2') return pendingOrEnded(relation)
  const { rentStopTime } = relation
  return rentStopTime && dayOf(rentStopTime) < today() ? expired : 'common/icon_label_pass_green.png'
}

/** The state of a member, whose lease holds to its last second. Who simply lives there needs no stamp. */
export function memberStamp(relation: HouseRelation): string | undefined {
  if (String(relation.auditStatus) !== '2') return pendingOrEnded(relation)
  const { rentStopTime } = relation
  return rentStopTime && momentOf(rentStopTime) < momentOf(Date.now()) ? expired : undefined
}
