import { minuteOf } from '@platform/days'
import { getInvitations, inviteVisitor, type InvitationForm } from '../../../../../common/api/visit/visit'
import { findSent, sendOnce } from '../../../../../components/send-once'

/** Nobody is invited twice for the same time. */
export const inviteOnce = (invitation: InvitationForm) =>
  sendOnce(
    ['invitation', invitation],
    () => inviteVisitor(invitation),
    () =>
      findSent(
        getInvitations({ status: '', current: 1, size: 20 }),
        ({ auditStatus, visitorName, mobileNo, startTime, endTime }) =>
          auditStatus !== '9' &&
          visitorName === invitation.personName &&
          mobileNo === invitation.mobileNo &&
          [startTime, endTime].map(minuteOf).join() === invitation.timeRange.join(),
      ),
  )
