/*
 * Checks which actions a house relation offers and whether its stamp counts as expired. Both tests
 * build relations from a few fields over shared defaults, then compare the functions for the
 * user's own view with those for a member on the same data.
 */
import { expect, test, vi } from 'vitest'
import type { HouseRelation } from '@estate/common/api/house/house'
import { houseStamp, memberStamp } from './relation-stamp'
import { memberActions, ownActions } from './relation-steps'

/**
 * Household type 2 is the default; the row with type 1 overrides it, because the given fields are
 * spread last.
 */
const relation = (fields: Partial<HouseRelation>): HouseRelation => ({
  houseId: '1',
  householdType: '2',
  ...fields,
})

test.each<[Partial<HouseRelation>, own: string, ofMember: string]>([
  [{ auditStatus: '1' }, '', ''],
  [{ auditStatus: '1', isRevocation: 1 }, '撤回', '撤回'],
  [{ auditStatus: '2' }, '迁出', '迁出'],
  [{ auditStatus: '2', householdType: '1' }, '迁出 查看成员', ''],
  [{ auditStatus: '3' }, '', ''],
  [{ auditStatus: '3', isMyselfOperate: 1 }, '移除 重新申请', '移除 重新申请'],
  [{ auditStatus: '9' }, '移除 查看原因', ''],
  [{ auditStatus: '9', isMyselfOperate: 1 }, '移除 查看原因', '移除 查看原因'],
  [{ auditStatus: undefined }, '', ''],
])('the actions on %o', (fields, own, ofMember) => {
  expect(ownActions(relation(fields)).join(' ')).toBe(own)
  expect(memberActions(relation(fields)).join(' ')).toBe(ofMember)
})

test('a lease holds to the end of its day for the tenant, to its last second for the owner', () => {
  // Months count from 0, so the clock stands at noon on 6 May 2026, local time.
  vi.useFakeTimers({ now: new Date(2026, 4, 6, 12) })
  // The same moment as the local text before it, but written in UTC, so both spellings have to get
  // the same verdict.
  const atTen = new Date(2026, 4, 6, 10).toISOString()
  const ends = ['2026-05-05 23:59:59', '2026-05-06 10:00:00', atTen, '2026-05-07 23:59:59', undefined]
  const leases = ends.map(rentStopTime => relation({ auditStatus: '2', rentStopTime }))
  const isExpired = (stamp?: string) => !!stamp?.includes('expired')
  // At noon a lease that ended at 10:00 today still holds for houseStamp, while memberStamp
  // already calls it expired.
  expect(leases.map(houseStamp).map(isExpired)).toEqual([true, false, false, false, false])
  expect(leases.map(memberStamp).map(isExpired)).toEqual([true, true, true, false, false])
  vi.useRealTimers()
})
