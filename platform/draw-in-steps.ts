import { ref, watch } from 'vue'

const [firstStep, nextSteps] = [8, 150]

/**
 * How many rows of a long list to draw now: the first ones show at once, the others in the frames after.
 * `v-for="row in rows.slice(0, drawn)"`. When `isOther` changes, the list is another one and begins anew.
 */
export function drawInSteps(list: () => unknown[], isOther: () => unknown = () => undefined) {
  const drawn = ref(firstStep)
  const afterFrame = (action: () => void) => requestAnimationFrame(() => requestAnimationFrame(action))

  function drawMore() {
    if (drawn.value >= list().length) return
    drawn.value += nextSteps
    afterFrame(drawMore)
  }
  watch(isOther, () => (drawn.value = firstStep))
  watch(list, () => afterFrame(drawMore), { immediate: true })
  return drawn
}
