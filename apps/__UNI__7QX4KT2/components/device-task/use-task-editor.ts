import { ref, shallowRef } from 'vue'
import { bus } from '@platform/bus'
import { failureText } from '@platform/http'
import { toast } from '@platform/toast'
import { addDeviceTask, deleteDeviceTask, updateDeviceTask, type DeviceTaskRecord } from '@home/api/task'
import { handOver } from '@home/config/storage-keys'
import { tellResult } from '@home/utils/make-change'
import { ask } from '../cus-popup-dialog/ask'
import { useTaskPage } from './use-task-page'

/** Stores a new task, or a changed one in place of the old. */
export const storeTask = (task: DeviceTaskRecord) => (task.id ? updateDeviceTask : addDeviceTask)(task)

interface Settings {
  /** Route key of the list that the user gets back to. */
  list: 'timing-index' | 'delay-index'
  /** Such as "添加": "添加成功", "添加失败". */
  adding: string
  deletingQuestion: string
}

/** An editor of timers or delays: saving, also against stored tasks that collide, deleting, and leaving. */
export function useTaskEditor({ list, adding, deletingQuestion }: Settings) {
  const task = useTaskPage({ show: () => void (isReady.value || load()) })
  const { page, target, go } = task
  const opened = handOver.take('timingEditData')
  const isNew = !opened?.id

  const isReady = ref(false)
  const retry = shallowRef<() => unknown>()
  async function load() {
    retry.value = undefined
    isReady.value = await page.loading(target.ensure())
    if (!isReady.value) retry.value = load
  }

  /** Back to the list; one that shows already has to learn of the change. */
  function close() {
    if (page.isGone) return bus.emit('deviceTasksChanged')
    handOver.remove('curRadioValue')
    go(list)
  }

  return {
    ...task,
    /** The task to edit; nothing for a new one. */
    opened,
    isNew,
    /** The device's data points are here; before, there is nothing to choose and nothing to save. */
    isReady,
    retry,
    async save(record: DeviceTaskRecord) {
      const answer = await page.loading(storeTask(record))
      const action = isNew ? adding : '修改'
      if (!answer.success) return toast(failureText(answer, `${action}失败`))
      if (answer.data.conflict !== 'YES') {
        toast(`${action}成功`)
        return close()
      }
      if (page.isGone) return toast(`${action}失败`)
      handOver.set('timingEditData', record)
      handOver.set('conflictListStorage', answer.data.conflictList)
      go('timing-conflict')
    },
    async remove() {
      if (!opened?.id || !(await ask({ title: deletingQuestion }))) return
      const answer = await page.loading(deleteDeviceTask({ id: opened.id }))
      if (tellResult(answer, '删除成功', '删除失败')) close()
    },
    async leave() {
      if (isNew || (await ask({ title: '是否退出编辑' }))) close()
    },
  }
}
