/*
 * Tests the approval of a resident's application and the choice of an access plan, both as
 * functions on plain records without a page or network. Choices are passed from one function to
 * the next, as on the screen, and then turned into the record to be sent. The shared records are
 * not to be changed; variants are made by spreading them.
 */
import { expect, test } from 'vitest'
import type { Resident } from '@estate/common/api/house/residents'
import { accessOf, approvalOf, existingOwner, withChoices } from './approval'
import {
  authorisationOf,
  choosePlan,
  firstChoice,
  noPlan,
  replacesPlan,
  toggleCopy,
  type Offer,
} from './authorisation'

const applicant: Resident = { houseId: '7', householdType: '1', telephone: '13712340009', auditStatus: '1' }

// A missing number on either side can't show that the two are the same person, so the owner then
// counts as another one.
test.each([
  ['another number', applicant, '13700000000', true],
  ['the same number', applicant, '13712340009', false],
  ['no number', applicant, undefined, true],
  ['an applicant without a number', { ...applicant, telephone: undefined }, '13712340009', true],
])('an approved owner with %s', (_name, resident, telephone, isOther) => {
  const owner = { houseId: '7', householdType: '1', auditStatus: '2', telephone }
  const pending = { ...owner, auditStatus: '1' }
  // The pending member stands last and differs only in its state; a search from the end would
  // return it if the state weren't checked.
  expect(existingOwner([owner, pending], resident)).toBe(isOther ? owner : undefined)
})

test('an approval keeps the record, and says from when to when', () => {
  const record = {
    ...applicant,
    createTime: '2026-05-01 10:00:00',
    permissionValidityType: '1',
    expTime: '2026-06-01 23:59:59',
  }
  // The validity type is not 0, so the end day counts; with 0 it would be empty.
  expect(accessOf(record)).toEqual({ firstDay: '2026-05-01', endDay: '2026-06-01' })
  const change = { verifyHouseholdType: '1', verifyRentStopTime: '2026-07-01 23:59:59' }
  // An empty end day means for good: the far end date and type 0 replace the June date and type 1
  // of the record. The rent stop time of the owner change stays as chosen.
  expect(approvalOf(withChoices(record, '1', change), { firstDay: '2026-05-02', endDay: '' })).toMatchObject({
    ...change,
    houseId: '7',
    auditStatus: 2,
    pwdStatus: '1',
    effTime: '2026-05-02 00:00:00',
    expTime: '2199-01-01 23:59:59',
    permissionValidityType: '0',
  })
  expect(record.auditStatus).toBe('1')
})

/**
 * The resident's access ends in June and the owner's in September, and the owner's plan is not the
 * first, so a result shows whose values were taken.
 */
const offer: Offer = {
  resident: { ...applicant, personId: '3', expTime: '2026-06-01 23:59:59', permissionValidityType: '1' },
  plans: [{ planId: 'a', planName: 'A' }, { planId: 'b', planName: 'B' }, noPlan],
  owner: {
    couldCopyOwnerProprietor: true,
    planId: 'b',
    expTime: '2026-09-01',
    permissionValidityType: '0',
    deviceIdArray: ['9'],
  },
}

test('the access of the owner is copied and given back', () => {
  const copied = toggleCopy(offer, firstChoice(offer))
  expect(authorisationOf(offer, copied)).toMatchObject({
    isCopyOwner: true,
    planId: 'b',
    expTime: '2026-09-01 23:59:59',
    permissionValidityType: '0',
    deviceIdArray: ['9'],
  })
  // Giving back returns to the first plan and the resident's own end, and drops the owner's doors.
  expect(authorisationOf(offer, toggleCopy(offer, copied))).toMatchObject({
    isCopyOwner: false,
    planId: 'a',
    expTime: '2026-06-01 23:59:59',
    deviceIdArray: [],
  })
  // A plan already held comes before the first one, and its own end counts, stretched from 10:00
  // to the end of that day.
  const current = { planId: 'b', expTime: '2026-08-01 10:00:00' }
  const own = toggleCopy({ ...offer, current }, copied)
  expect([own.plan?.planId, own.expTime, own.isCopy]).toEqual(['b', '2026-08-01 23:59:59', false])
})

test('the plan of the owner brings their doors only where they may be copied', () => {
  expect(choosePlan(offer, offer.plans[1]!).isCopy).toBe(true)
  // The plan is the owner's again, but without the permission neither the copy nor the September
  // end may follow.
  const refused = { ...offer, owner: { ...offer.owner, couldCopyOwnerProprietor: false } }
  expect(choosePlan(refused, offer.plans[1]!)).toMatchObject({
    isCopy: false,
    expTime: '2026-06-01 23:59:59',
  })
  // An owner whose access has no end keeps that of the resident.
  const endless = { ...offer, owner: { ...offer.owner, expTime: undefined } }
  expect(choosePlan(endless, offer.plans[1]!)).toMatchObject({ isCopy: true, expTime: '2026-06-01 23:59:59' })
})

test('only a plan that takes the place of another is asked about', () => {
  const choice = choosePlan(offer, offer.plans[0]!)
  // Nothing is held yet, so nothing is replaced; holding the same plan doesn't count either.
  expect(replacesPlan(offer, choice)).toBe(false)
  expect(replacesPlan({ ...offer, current: { planId: 'a' } }, choice)).toBe(false)
  expect(replacesPlan({ ...offer, current: { planId: 'b' } }, choice)).toBe(true)
})
