import { usePage } from '@platform/page'
import { ref, watch } from 'vue'
import { isRelatedDepartment } from '../../../common/api/work-order/work-order'

/** Whether a department looks after the chosen service type; without one nothing can be reported. */
export function useDepartmentCheck(serviceId: () => string | undefined) {
  const latest = usePage().latest()
  const hasDepartment = ref(true)
  let underWay = Promise.resolve(true)

  async function check(id: string): Promise<boolean> {
    const isLatest = latest()
    const { success, data } = await isRelatedDepartment({ serviceId: id })
    const isAttended = success && data === true
    if (isLatest()) hasDepartment.value = isAttended
    return isAttended
  }

  const ask = () => (underWay = check(serviceId() ?? ''))
  watch(serviceId, id => {
    latest()
    hasDepartment.value = true
    if (id) ask()
  })

  return {
    hasDepartment,
    /** The answer for the present type. After a refusal it is asked for again: it may have failed on the way. */
    confirmed: async () => (await underWay) || ask(),
  }
}
