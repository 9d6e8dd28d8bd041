/*
 * Turns an application into the days of access that staff can edit, and those days with the other
 * choices back into the decision to be sent. An empty end day stands for access without end
 * throughout. The functions return new objects and leave the application as it was.
 */
import { dayOf } from '@platform/dates'
import type { HouseRelation } from '@estate/common/api/house/house'
import type { HouseholdDecision, Resident } from '@estate/common/api/house/residents'
import { passwordOptions } from '@estate/components/resident/access'
import { accessTimes } from '@estate/components/resident/access-days'
import type { OwnerChange } from '@estate/components/resident/owner-change'

/** When somebody can pass; without a last day, for good. */
export interface Access {
  firstDay: string
  endDay: string
}

/**
 * Without a check-in time the day of the application counts. The type may be a number or a string;
 * a missing one becomes NaN, not 0, so the end time is used.
 */
export const accessOf = (application: Resident): Access => ({
  firstDay: dayOf((application.checkInTime || application.createTime) as string | undefined),
  endDay:
    Number(application.permissionValidityType) === 0 ? '' : dayOf(application.expTime as string | undefined),
})

/** The approved owner beside whom an applicant would be another one. */
export const existingOwner = (members: HouseRelation[], { telephone }: Resident) =>
  members.findLast(
    member =>
      String(member.householdType) === '1' &&
      String(member.auditStatus) === '2' &&
      !(telephone && member.telephone?.includes(telephone)),
  )

/** The application as it goes back, with what staff have chosen. */
export const withChoices = (application: Resident, pwdStatus: string, change?: OwnerChange): Resident => ({
  ...application,
  pwdStatus,
  ...change,
})

/**
 * The order matters: the state and times must come after the application, or its old ones would
 * win.
 */
export const approvalOf = (application: Resident, { firstDay, endDay }: Access): HouseholdDecision => ({
  ...application,
  auditStatus: 2,
  ...accessTimes(firstDay, endDay),
})

export const accessText = ({ firstDay, endDay }: Access) => `${firstDay} ～ ${endDay || '永久'}`

export const passwordText = ({ pwdStatus }: Resident) =>
  passwordOptions.find(({ id }) => id === String(pwdStatus))?.name
