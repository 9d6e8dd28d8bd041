import { reactive, watch } from 'vue'
import { storage } from '@platform/storage'

/** State that lives on in storage under the store's id: read now, written after every change. */
export function persisted<State extends object>(id: string, initial: State): State {
  storage.adopt(id)
  const state = reactive({ ...initial, ...storage.get<State>(id) }) as State
  watch(state, () => storage.set(id, state))
  return state
}
