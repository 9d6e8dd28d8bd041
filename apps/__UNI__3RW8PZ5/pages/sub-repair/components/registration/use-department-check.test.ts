/*
 * Runs the department check against a service whose answers the test releases by hand, so that
 * they can arrive in the wrong order.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import { isRelatedDepartment } from '@estate/common/api/work-order/work-order'
import { makeEstateResult } from '@estate/common/api/request'
import { useDepartmentCheck } from './use-department-check'

vi.mock('@estate/common/api/work-order/work-order')
// The real createLatest stays in use: it decides which answer counts.
vi.mock('@platform/page', async () => {
  const { createLatest } = await import('@platform/latest')
  return { usePage: () => ({ latest: createLatest }) }
})

test('only the answer for the present type counts; a failed one is asked for again', async () => {
  // One entry per request, in the order asked: 0 for type a, 1 for type b, 2 for the repeated
  // question.
  const answers: ((hasDepartment: boolean, success?: boolean) => void)[] = []
  vi.mocked(isRelatedDepartment).mockImplementation(
    () =>
      new Promise(resolve =>
        answers.push((data, success = true) => resolve(makeEstateResult('', data, success))),
      ),
  )
  const type = ref('')
  const { hasDepartment, confirmed } = useDepartmentCheck(() => type.value)
  type.value = 'a'
  await flushPromises()
  type.value = 'b'
  await flushPromises()
  // Type b fails first; the late yes for type a must not overwrite that.
  answers[1]!(false, false)
  await flushPromises()
  answers[0]!(true)
  await flushPromises()
  expect(hasDepartment.value).toBe(false)

  const answer = confirmed()
  await flushPromises()
  answers[2]!(true)
  expect([await answer, hasDepartment.value]).toEqual([true, true])
})
