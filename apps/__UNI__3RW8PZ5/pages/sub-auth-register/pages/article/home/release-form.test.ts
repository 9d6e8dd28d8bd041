/*
 * Follows a release form through its checks into the request, and a refused release back into a
 * new form. Both directions matter for the plate, which may be left out, and for the pictures,
 * which are a list in the form but three separate fields in the record.
 */
import { expect, test, vi } from 'vitest'
import type { ItemRelease } from '@estate/common/api/release/release'
import { checkForm } from '@estate/components/form/checks'
import { formAgain, newForm, releaseChecks, releaseOf } from './release-form'

// Vitest moves this above the imports, so the modules under test get the silent toast.
vi.mock('@platform/toast', () => ({ toast: vi.fn() }))

/**
 * Fixed days in place of releaseDays, so that the cases hold on whatever day they run.
 */
const days = ['2026-05-06', '2026-05-07', '2026-05-08']
const form = (plates: string, isNewEngle = false) => ({
  ...newForm('13900000000', days),
  houseName: '1栋2单元1201',
  itemType: '1',
  plate: { plates, isNewEngle },
})

// "闽D" counts as no plate: it is valid and isn't sent. "闽D123" is begun but incomplete, and the
// seven characters of "闽D12345" are one too few for new energy.
test.each([
  ['', false, true, undefined],
  ['闽D', false, true, undefined],
  ['闽D123', false, false, undefined],
  ['闽D12345', true, false, undefined],
  ['闽D12345', false, true, '闽D12345'],
  ['闽DD12345', true, true, '闽DD12345'],
])('plate "%s", new energy: %s', (plates, isNewEngle, isValid, sent) => {
  const filled = form(plates, isNewEngle)
  expect(checkForm(filled, releaseChecks)).toBe(isValid)
  if (isValid) expect(releaseOf(filled).plateNumber).toBe(sent)
})

// A day that is still offered is kept; one before or after the offered days becomes the first of
// them.
test.each([
  ['2026-05-01', '2026-05-06'],
  ['2026-05-07', '2026-05-07'],
  ['2026-06-01', '2026-05-06'],
])('goods refused for %s are applied for again for %s', (openTime, day) => {
  const again = formAgain(
    { openTime, picUrl1: '/a.png', picUrl2: ' ', picUrl3: '/b.png' } as ItemRelease,
    days,
  )
  expect(again.openTime).toBe(day)
  // The blank second picture is dropped and the third moves up, in the same order.
  expect(again.pictures!.map(({ netWorkUrl }) => netWorkUrl)).toEqual(['/a.png', '/b.png'])
})
