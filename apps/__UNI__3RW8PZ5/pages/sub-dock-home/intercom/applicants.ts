import type { TrtcApplicant } from '@estate/common/api/intercom/intercom'

/** "林晓梅（13950882011）等3人" */
export const applicantNames = ([first, ...others]: TrtcApplicant[]) =>
  first ? `${first.personName}（${first.phone}）${others.length ? `等${others.length + 1}人` : ''}` : ''

/** By `trtcRegStatus`. */
export const intercomStates: Readonly<Record<string, string>> = {
  0: 'common/icon_intercom_unopened.png',
  1: 'common/icon_intercom_opened.png',
  2: 'common/icon_intercom_reviewed.png',
}

/** By `auditStatus`. */
export const applicationStates: Readonly<Record<string, string>> = {
  0: 'common/icon_intercom_reviewed.png',
  1: 'common/icon_intercom_passed.png',
  2: 'common/icon_intercom_refused.png',
  3: 'common/icon_intercom_revoked.png',
}

/** What a press of the button does with the chosen members. */
export function stepFor(chosen: number, isOpening: boolean, places: number) {
  if (!chosen) return 'none'
  if (!isOpening) return 'apply'
  return places === -1 || places >= chosen ? 'open' : 'tooMany'
}
