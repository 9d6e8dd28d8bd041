import type { RequestResult } from '@platform/http'
import type { Resident } from '@estate/common/api/house/residents'
import { CredentialType } from '@estate/common/dictionaries'
import { hasNonAlphanumeric, isValidResidentId } from '@estate/common/resident-id'
import type { Row } from '../record/rows'

/** A document of identity as it is entered. */
export interface Credential {
  credentialType: string
  credentialNo: string
  /** What is wrong with the number; shown under it. */
  problem: string
}

/** Which numbers a form takes. */
export interface CredentialRules {
  wrongLength: string
  isResidentId(number: string): boolean
  /** What a successful answer of the server says of a number that somebody else has. */
  takenText(answer: RequestResult<boolean>): string
}

/** Owners register members with their right numbers. */
export const memberRules: CredentialRules = {
  wrongLength: '证件号长度不为18位',
  isResidentId: isValidResidentId,
  takenText: ({ data }) => (data === false ? '该证件号已存在' : ''),
}

/** Staff may register a number whose last character doesn't fit the others. */
export const staffRules: CredentialRules = {
  wrongLength: '证件号码长度不为18位',
  isResidentId: number =>
    /^[1-9]\d{5}(18|19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/.test(number),
  takenText: answer => (answer.data === true ? '' : answer.errMsg || memberRules.takenText(answer)),
}

const isIdentityCard = (type?: string | number) => String(type) === '111'

/** What is wrong with a number by itself. */
export function numberProblem(
  { credentialType, credentialNo }: Omit<Credential, 'problem'>,
  rules: CredentialRules,
): string {
  if (!credentialNo) return ''
  if (hasNonAlphanumeric(credentialNo)) return '仅支持填写数字和字母'
  if (!isIdentityCard(credentialType)) return ''
  if (credentialNo.length !== 18) return rules.wrongLength
  return rules.isResidentId(credentialNo) ? '' : '证件号码校验位错误'
}

/** The number of an identity card without its middle; other documents show theirs whole. */
export function maskCredential(number = '', type?: string | number): string {
  if (!isIdentityCard(type) || number.length < 7) return number
  return number.slice(0, 6) + '*'.repeat(Math.min(8, number.length - 6)) + number.slice(14)
}

const typeNames: Readonly<Record<string, string>> = { ...CredentialType, 111: '身份证' }

/** The document of a resident, with the pictures of its sides. */
export const credentialRow: Row<Resident> = [
  '证件类型',
  ({ credentialType = '', credentialNo }) =>
    credentialNo && `${typeNames[credentialType] ?? ''} ${maskCredential(credentialNo, credentialType)}`,
  {
    pictures: ({ credentialPicFront, credentialPicBack }) =>
      credentialPicFront ? [credentialPicFront, credentialPicBack ?? ''].filter(Boolean) : undefined,
  },
]
