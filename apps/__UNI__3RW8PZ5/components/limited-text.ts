import { customRef, type Ref } from 'vue'

/** The `v-model` of a field that keeps at most so many characters of a text. `typed` hears the user's changes. */
export const limitedText = (
  text: Ref<string>,
  maxLength: () => number,
  typed: (text: string) => void = () => {},
) =>
  customRef<string>((track, trigger) => ({
    get() {
      track()
      return text.value
    },
    set(value) {
      text.value = value.slice(0, maxLength())
      typed(text.value)
      trigger() // so that the field is drawn again also where cutting gives the old text
    },
  }))
