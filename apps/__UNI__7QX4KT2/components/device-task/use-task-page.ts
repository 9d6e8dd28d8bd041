import type { PageHooks } from '@platform/navigation'
import { useFeaturePage } from '../device-page/use-feature-page'

/** One page around the tasks of a device or group. */
export function useTaskPage(hooks: PageHooks = {}) {
  const feature = useFeaturePage(hooks)
  const { isGroup, deviceId } = feature
  /** What a new task says of its device. */
  const owner = { deviceType: isGroup ? 'group' : 'device', deviceId } as const
  return { ...feature, owner }
}
