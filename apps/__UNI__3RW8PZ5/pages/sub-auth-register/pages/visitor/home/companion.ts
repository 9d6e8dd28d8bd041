import type { EntouragePerson } from '@estate/common/api/visit/visit'
import { hasNoEmoji, isFilled, isMobileNumber, type Check } from '@estate/components/form/checks'
import { memberRules, numberProblem } from '@estate/components/credential/credential'

/** What is wrong with the number of an identity card; there may be none. */
export const credentialProblem = (credentialNo: string) =>
  numberProblem({ credentialType: '111', credentialNo }, memberRules)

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
