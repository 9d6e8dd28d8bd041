import type { AcceptanceAudit } from '@estate/common/api/decoration/acceptance'

const stamps: Record<number, string | undefined> = {
  0: 'common/icon_wait_accept.png',
  2: 'common/icon_accept_check_failure.png',
  6: 'common/icon_unpay_refund.png',
  7: 'common/icon_finish_refund.png',
}

export const acceptanceStamp = ({ pageCardStatus }: AcceptanceAudit) =>
  stamps[pageCardStatus] ?? 'common/icon_finish_back.png'

/** Nothing can be done with a record that is marked as deleted. */
export const isClosed = ({ delFlag }: AcceptanceAudit) => Number(delFlag) === 1
