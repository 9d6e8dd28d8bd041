import { usePage } from '@platform/page'
import { shallowRef } from 'vue'
import type { EstateResult } from '../utils/request'

/**
 * What a page shows, loaded as it opens. `record` is missing until it has come; after a failure `retry` asks again:
 * `<DvDataEmpty v-if="retry" :retry="retry" />`.
 */
export function useRecord<Data extends object>(request: () => Promise<EstateResult<Data>>) {
  const page = usePage()
  const record = shallowRef<Data>()
  const retry = shallowRef<() => void>()

  async function load() {
    const { success, data } = await page.loading(request())
    retry.value = success ? undefined : load
    if (success) record.value = data ?? ({} as Data)
  }
  load()
  return { record, retry }
}
