import { expect, test } from 'vitest'
import type { DecorationApplication } from '@estate/common/api/decoration/decoration'
import { applicationOf, formAgain, missingSlot, slotsOf } from './decoration-form'

const earlier = {
  decorationAuditId: '7',
  decorationNo: 'ZX7',
  decorationType: '2',
  conductType: '1',
  startTime: '2026-04-01 00:00:00',
  endTime: '2026-06-01 23:59:59',
  pageCardStatus: 2,
  propertyCert: '/a.png',
  decorationContract: '/b.png,/c.png',
} as DecorationApplication

test('an earlier application starts today, with its documents', () => {
  const form = formAgain(earlier, '2026-05-06')
  expect([form.startTime, form.endTime]).toEqual(['2026-05-06', '2026-06-01'])
  expect(formAgain(earlier, '2026-07-01')).toMatchObject({ startTime: '2026-07-01', endTime: '2026-07-01' })

  const slots = slotsOf(form, earlier)
  expect(missingSlot(slots)?.name).toBe('产权人证件')
  slots.find(({ field }) => field === 'decorationContract')!.pictures[0]!.upload = false
  expect(applicationOf({ ...form, houseId: '1' }, slots, earlier)).toEqual({
    ...form,
    houseId: '1',
    startTime: '2026-05-06 00:00:00',
    endTime: '2026-06-01 23:59:59',
    decorationAuditId: '7',
    decorationNo: 'ZX7',
    propertyCert: '/a.png',
  })
})

test('nothing is asked for before both types are known', () => {
  expect(slotsOf({ ...formAgain(earlier, ''), conductType: '' })).toEqual([])
})
