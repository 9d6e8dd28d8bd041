/*
 * Checks when a visit counts as finished, and which steps an invitation offers on its list card
 * and on its detail page. The invitations are cast from just the fields that these rules read.
 */
import { expect, test } from 'vitest'
import type { VisitorInvitation } from '@estate/common/api/visit/visit'
import { invitationDetail, invitationList, isFinished } from './invitation'

const now = new Date('2026-05-06T23:00:00')
const invitation = (auditStatus: string, endTime: string, isLeave = '0') =>
  ({ auditStatus, endTime, isLeave }) as VisitorInvitation

test.each([
  ['ends today', invitation('2', '2026-05-06 08:00:00'), false],
  ['ended yesterday', invitation('2', '2026-05-05 23:59:00'), true],
  ['was never passed', invitation('1', '2026-05-05 23:59:00'), false],
  ['has left', invitation('2', '2026-05-09 08:00:00', '1'), true],
])('a visit that %s', (_name, visit, finished) => {
  expect(isFinished(visit, now)).toBe(finished)
})

/**
 * The steps ask isFinished without a `now`, so it takes the real clock; these two ends lie far
 * enough off on either side for that.
 */
const past = '2020-01-01 00:00:00'
const future = '2199-01-01 00:00:00'

test.each([
  [invitation('0', future), [], []],
  [invitation('1', future, '1'), [], []],
  [invitation('2', future), ['二维码'], ['二维码']],
  [invitation('2', past), ['重新申请'], ['重新申请']],
  [invitation('9', past), ['查看', '重新申请'], ['重新申请']],
])('%o offers %o on its card and %o in full', (visit, onCard, inFull) => {
  const names = ({ steps }: Pick<typeof invitationDetail, 'steps'>) => steps!(visit).map(({ name }) => name)
  expect([names(invitationList), names(invitationDetail)]).toEqual([onCard, inFull])
})
