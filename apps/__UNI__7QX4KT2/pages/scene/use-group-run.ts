import { ref } from 'vue'
import type { GroupControlLastStatus, GroupControlScene } from '@home/api/group-control'
import { handOver } from '@home/config/storage-keys'
import { runGroup } from './run-scene'

const nothing: GroupControlScene = { spaceId: '', groupName: '', groupType: '', groupActions: [] }

/** The group control that the scene tab has opened a page for, and a way to set a value on all its members. */
export function useGroupRun() {
  const group = ref(handOver.get('controlGroupDatas') ?? nothing)

  return {
    group,
    run: <Type extends keyof GroupControlLastStatus>(type: Type, value: GroupControlLastStatus[Type]) =>
      runGroup(group.value, type, value),
  }
}
