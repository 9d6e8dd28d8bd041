import { failureText } from '@platform/http'
import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { ref, watch } from 'vue'
import { isRelatedDepartment } from '@estate/common/api/work-order/work-order'

export const noDepartment = '该报事类型没有服务维护部门，请先维护！'

/** Whether a department looks after the chosen service type; without one nothing can be reported. */
export function useDepartmentCheck(serviceId: () => string | undefined) {
  const latest = usePage().latest()
  const hasDepartment = ref(true)
  let underWay = Promise.resolve(true)

  async function check(id: string, isSubmitted = false): Promise<boolean> {
    const isLatest = latest()
    const answer = await isRelatedDepartment({ serviceId: id })
    const isAttended = answer.success && answer.data === true
    if (isLatest()) {
      hasDepartment.value = isAttended
      if (!answer.success) toast(failureText(answer))
      // The page's own line about it may be out of sight.
      else if (!isAttended && isSubmitted) toast(noDepartment)
    }
    return isAttended
  }

  const ask = (isSubmitted?: boolean) => (underWay = check(serviceId() ?? '', isSubmitted))
  watch(serviceId, id => {
    latest.forget()
    hasDepartment.value = true
    if (id) ask()
  })

  return {
    hasDepartment,
    /** The answer for the present type. After a refusal it is asked for again: it may have failed on the way. */
    confirmed: async () => (await underWay) || ask(true),
  }
}
