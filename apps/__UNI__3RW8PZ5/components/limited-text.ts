import { computed, ref } from 'vue'

/**
 * The text of an input field that holds at most so many characters. `field` is for the field's `v-model`,
 * `typed` hears the user's changes, and `text` is set by the program.
 */
export function useLimitedText(maxLength: () => number, typed: (text: string) => void = () => {}) {
  const text = ref('')
  const field = computed({
    get: () => text.value,
    set(value) {
      text.value = value // so that the field is drawn again where cutting gives the old text
      text.value = value.slice(0, maxLength())
      typed(text.value)
    },
  })
  return { text, field }
}
