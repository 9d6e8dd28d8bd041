/*
 * Follows one resident through a chain of tries at `registerOnce`, with the server's answers
 * mocked. What became of the earlier try is remembered between the calls, and the call counts add
 * up, so the steps can't be reordered or run alone.
 */
import { expect, test, vi } from 'vitest'
import { checkIsToReview, getHousePersonPage, registerResident } from '@estate/common/api/house/residents'
import type { RequestResult } from '@platform/http'
import { makeEstateResult } from '@estate/common/api/request'
import { registerOnce } from './register-once'

// Vitest lifts this above the imports, so `registerOnce` gets the mocked requests too.
vi.mock('@estate/common/api/house/residents')

/**
 * `mayBeDone` sets this failure apart from a refusal: the server may have stored the resident
 * although no answer came.
 */
const lost: RequestResult<string> = { success: false, errMsg: '网络连接失败', mayBeDone: true }
const resident = { houseId: '7', householdType: '1', telephone: '13712340009' }

test('before a second try the server is asked what became of a first one without an answer', async () => {
  // Holding the resolver keeps the first try open while the second one starts.
  let answer = (_result: typeof lost) => {}
  vi.mocked(registerResident).mockReturnValueOnce(new Promise(resolve => (answer = resolve)))
  const first = registerOnce(resident)
  // The changed name doesn't make this another person, since the telephone and the house are what
  // identify the try.
  const second = registerOnce({ ...resident, personName: '王小明' })
  expect(checkIsToReview).not.toHaveBeenCalled()

  // State 2 means the resident is there, so nothing is sent again and the id comes from the first
  // record found.
  vi.mocked(checkIsToReview).mockResolvedValueOnce(makeEstateResult('', { reviewState: 2 }, true))
  const stored = { records: [{ ...resident, personId: '3' }], current: 1, pages: 1 }
  vi.mocked(getHousePersonPage).mockResolvedValueOnce(makeEstateResult('', stored, true))
  answer(lost)
  expect(await first).toEqual(lost)
  // Access can still be given to who is there.
  expect(await second).toMatchObject({
    success: false,
    errMsg: '该房屋下已有此用户，请前往WEB端进行编辑',
    data: '3',
    isEarlier: true,
  })

  // When the question itself fails, its message is the result and the resident is not sent.
  vi.mocked(checkIsToReview).mockResolvedValueOnce(makeEstateResult('请求超时'))
  expect((await registerOnce(resident)).errMsg).toBe('请求超时')
  expect(registerResident).toHaveBeenCalledTimes(1)

  // State 0 says that nothing was stored, so this try goes out as the second request.
  vi.mocked(checkIsToReview).mockResolvedValueOnce(makeEstateResult('', { reviewState: 0 }, true))
  vi.mocked(registerResident).mockResolvedValue(makeEstateResult('房屋人数已满'))
  await registerOnce(resident)
  expect(registerResident).toHaveBeenCalledTimes(2)

  // A refusal leaves nothing to ask for.
  expect((await registerOnce(resident)).errMsg).toBe('房屋人数已满')
  // Sent: the lost try, the one after state 0, the one after the refusal and this one for house 8,
  // which makes 4. Asked: the three tries that followed the lost one.
  await registerOnce({ ...resident, houseId: '8' })
  expect([registerResident, checkIsToReview].map(request => vi.mocked(request).mock.calls.length)).toEqual([
    4, 3,
  ])
})
