/*
 * Drives the choice of a parking place with mocked requests and a mocked action sheet. Each `pick`
 * queues the index that the next sheet returns, then `offer` runs the choice, and `values` reads
 * the rows a form would show.
 */
import { createLatest } from '@platform/latest'
import type { Page } from '@platform/page'
import { expect, test, vi } from 'vitest'
import * as parking from '@estate/common/api/car/parking'
import { ask } from '../ask'
import { usePlaceChoice } from './place-choice'

vi.mock('../ask')
vi.mock('@platform/toast')
vi.mock('@estate/common/api/car/parking', { spy: true })

const answer = <T>(data: T) => ({ success: true as const, errMsg: '', data })
const parks = ['东区', '西区'].map(parkName => ({ parkId: parkName, parkName }))
const region = { parkRegionId: 'r', parkRegionName: 'A区' }
const place = { placeId: '1', placeName: 'A-1', ruleId: 'x', endTime: '2020-01-01 00:00:00' }

/**
 * The calls for place types are cleared because the second test waits for the first such call, and
 * one left from the test before would end that wait too early.
 */
function choose(fills: boolean) {
  vi.mocked(parking.getCarParks).mockResolvedValue(answer(parks))
  vi.mocked(parking.getParkPlaceTypes)
    .mockClear()
    .mockResolvedValue(answer(['1']))
  vi.mocked(parking.getParkRegions).mockResolvedValue(answer([region]))
  vi.mocked(parking.getParkPlaces).mockResolvedValue(answer([place]))
  // Only what the choice uses is stubbed, but `latest` is the real one, since dropping outdated
  // answers depends on it.
  const page = {
    isGone: false,
    loading: <T>(work: T) => work,
    latest: createLatest,
  } as unknown as Page
  const changed = vi.fn()
  const choice = usePlaceChoice(page, { personId: () => 'p', fills, changed })
  const pick = (index: number) => vi.mocked(ask).mockResolvedValueOnce(index)
  return { choice, changed, pick, values: () => choice.rows.value.map(({ value }) => value) }
}

test('what has no alternative is taken, and a new park begins anew', async () => {
  const { choice, changed, pick, values } = choose(true)
  await choice.fill('park')
  // Two parks leave a choice open, so none is taken. The row for the place number is hidden until
  // a type is known.
  expect(values()).toEqual(['', '', ''])
  pick(0)
  await choice.offer('park')
  expect(values()).toEqual(['东区', '自有', 'A区', 'A-1'])
  expect(choice.chosen.place?.ruleId).toBeUndefined() // its registration has ended

  changed.mockClear()
  // The same park again has the same id, so nothing below it is cleared and no change is reported.
  pick(0)
  await choice.offer('park')
  expect(changed).not.toHaveBeenCalled()

  // With two types the automatic filling stops there, leaving the region empty.
  vi.mocked(parking.getParkPlaceTypes).mockResolvedValue(answer(['0', '1']))
  pick(1)
  await choice.offer('park')
  expect(values()).toEqual(['西区', '', ''])
})

test('an answer for a park that is no longer chosen does not count', async () => {
  const { choice, pick, values } = choose(true)
  let arrive = (_types: ReturnType<typeof answer<string[]>>) => {}
  vi.mocked(parking.getParkPlaceTypes).mockReturnValueOnce(new Promise(resolve => (arrive = resolve)))
  pick(0)
  // Not awaited, as it hangs until `arrive` is called.
  const first = choice.offer('park')
  // The first offer must have used up the pending promise before the second starts, or the second
  // would get it.
  await vi.waitFor(() => expect(parking.getParkPlaceTypes).toHaveBeenCalled())
  vi.mocked(parking.getParkPlaceTypes).mockResolvedValue(answer(['0', '1']))
  pick(1)
  await choice.offer('park')
  // The single type would be filled in for 西区 if this late answer still counted.
  arrive(answer(['1']))
  await first
  expect(values()).toEqual(['西区', '', ''])
})
