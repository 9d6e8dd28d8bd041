import { ref } from 'vue'
import { toast } from '@platform/toast'
import { failureText } from '../../api/call'
import { runGroupControl, type GroupControlLastStatus, type GroupControlScene } from '../../api/group-control'
import { handOver } from '../../config/storage-keys'
import { groupRun } from './group-run'

const nothing: GroupControlScene = { spaceId: '', groupName: '', groupType: '', groupActions: [] }

/** The group control that the scene tab has opened a page for, and a way to set a value on all its members. */
export function useGroupRun() {
  const group = ref(handOver.get('controlGroupDatas') ?? nothing)

  return {
    group,
    async run<Type extends keyof GroupControlLastStatus>(type: Type, value: GroupControlLastStatus[Type]) {
      const answer = await runGroupControl(groupRun(group.value, type, value))
      toast(answer.success ? '执行成功' : failureText(answer))
    },
  }
}
