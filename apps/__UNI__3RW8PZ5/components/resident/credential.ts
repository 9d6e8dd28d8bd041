import { CredentialType } from '../../common/dictionaries'
import type { Resident } from '../../common/api/house/residents'
import type { Row } from '../work-order/rows'

/** The number of an identity card without its middle; other documents show theirs whole. */
export function maskCredential(number = '', type?: string | number): string {
  if (String(type) !== '111' || number.length < 7) return number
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
