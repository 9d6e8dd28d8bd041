import type { EntouragePerson } from '../../../../../common/api/visit/visit'
import { hasNonAlphanumeric, isValidResidentId } from '../../../../../common/resident-id'
import { hasNoEmoji, isFilled, isMobileNumber, type Check } from '../../../../../components/form'

/** What is wrong with the number of an identity card; there may be none. */
export function credentialProblem(number: string): string {
  if (!number) return ''
  if (hasNonAlphanumeric(number)) return '仅支持填写数字和字母'
  if (number.length !== 18) return '证件号长度不为18位'
  return isValidResidentId(number) ? '' : '证件号码校验位错误'
}

export const personChecks: Check<EntouragePerson>[] = [
  ['personName', name => isFilled(name) && hasNoEmoji(name), '请输入姓名'],
  ['mobileNo', isMobileNumber, '请输入手机号码'],
]

/** Nobody is listed twice, and the host doesn't come along. */
export function repeatProblem(person: EntouragePerson, others: EntouragePerson[], ownNumber: string) {
  if (person.mobileNo === ownNumber || others.some(({ mobileNo }) => mobileNo === person.mobileNo))
    return '该手机号已存在'
  const isSameCard = ({ credentialNo }: EntouragePerson) => credentialNo === person.credentialNo
  return person.credentialNo && others.some(isSameCard) ? '该证件号已存在' : undefined
}
