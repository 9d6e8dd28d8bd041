/*
 * Keeps the person and the house that belong to a typed phone number. A changed number first
 * clears what was known; once it is complete, the person is looked up and then their houses, of
 * which the first is selected. The user may choose another house or none. Answers to a number that
 * has since changed are dropped.
 */
import { failureText } from '@platform/http'
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import { reactive, shallowRef } from 'vue'
import { getHousesByPhone } from '@estate/common/api/car/car'
import { getPersonByPhone } from '@estate/common/api/person/person'
import { chooseOne } from '@estate/components/choose-one'

interface House {
  name: string
  relaId?: string
}
const noHouse: House = { name: '暂不关联' }

/** Whose car is being registered, found by their number, and the house that it belongs to. */
export function useCarOwner(page: Page, changed: () => void) {
  const person = reactive({ telephone: '', personName: '', personId: '' })
  // The entry for no house is there from the start and stays last, so the list is never empty.
  const houses = shallowRef([noHouse])
  const house = shallowRef(noHouse)
  const latest = page.latest()

  /** Another number is another person, with other houses and places. */
  async function typePhone(event: Event) {
    const field = event.target as HTMLInputElement
    const phone = field.value.slice(0, 11)
    // Written back before the comparison below: a twelfth character leaves the stored number as it
    // was, so no change of state would remove it from the field.
    field.value = phone
    if (phone === person.telephone) return
    // Taken before the length is looked at, so that deleting a digit also outdates a request still
    // under way.
    const isLatest = latest()
    Object.assign(person, { telephone: phone, personName: '', personId: '' })
    houses.value = [noHouse]
    house.value = noHouse
    // Called after the clearing, so the caller finds no person or house of the previous number.
    changed()
    if (phone.length < 11) return
    const known = await page.loading(getPersonByPhone({ phone }))
    if (!isLatest()) return
    if (!known.success) return void toast(failureText(known))
    // A number that nobody has is no failure. It stays, with an empty name and personId, and no
    // houses are asked for.
    if (!known.data) return
    const { personId, personName } = known.data
    Object.assign(person, { personId, personName })
    const found = await page.loading(getHousesByPhone({ phone }))
    // Asked again, because the number may have changed during the second request too.
    if (!isLatest()) return
    if (!found.success) return void toast(failureText(found))
    if (!found.data.length) return
    houses.value = [...found.data.map(({ relaId, address }) => ({ name: address, relaId })), noHouse]
    house.value = houses.value[0]!
  }

  async function chooseHouse() {
    // A single entry can only be the one for no house, so there is nothing to choose.
    if (houses.value.length === 1) return
    // Without a choice the present house stays.
    house.value = (await chooseOne(houses.value, house.value)) ?? house.value
  }

  return { person, houses, house, typePhone, chooseHouse }
}
