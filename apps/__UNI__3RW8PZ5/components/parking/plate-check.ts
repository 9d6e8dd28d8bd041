/*
 * Holds the plate being typed and looks it up once it is complete, to learn whether a car with it
 * exists.
 */
import type { Page } from '@platform/page'
import { toast } from '@platform/toast'
import { reactive } from 'vue'
import { getCarByPlate } from '@estate/common/api/car/car'

/** The plate of a car that is being registered, as the plate widget reports it. */
export function usePlateCheck(page: Page, text: string, isTold = (_car: { carUid?: string }) => true) {
  const plate = reactive({ text, isNewEnergy: false, isTaken: false })
  const latest = page.latest()
  const isComplete = () => isCompletePlate(plate)

  async function type({ plates, isNewEngle }: { plates: string; isNewEngle: boolean }) {
    // Taken before the check for completeness, so that even an unfinished edit outdates a lookup
    // still under way for the former plate.
    const isLatest = latest()
    Object.assign(plate, { text: plates, isNewEnergy: isNewEngle, isTaken: false })
    if (!isComplete()) return
    const answer = await getCarByPlate({ plateNumber: plates })
    if (!isLatest() || !answer.success || !answer.data) return
    plate.isTaken = true
    if (isTold(answer.data)) toast('车牌号已存在')
  }

  return { plate, type, isComplete }
}

export const isCompletePlate = ({ text, isNewEnergy }: { text: string; isNewEnergy: boolean }) =>
  text.length === (isNewEnergy ? 8 : 7)
