import { call, callList } from '../call'

export interface Person {
  personId: string
  personName: string
  picUrl?: string
  credentialPicFront?: string
}

/** Nothing when the estate doesn't know the number. */
export const getPersonByPhone = call<Person | undefined, { phone: string }>('GET /pmd/person/phone/:phone')

/** A document of identity. `relaId` is that of the registration that is being changed. */
interface Credential {
  credentialNo: string
  credentialType: string
  houseId: string
  relaId?: string
}

/** True = the number is free in this house. Otherwise the message of the successful answer says so too. */
export const checkCredentialExists = call<boolean, Credential>(
  'GET /pmd/person/isExistCredentialNo/:credentialNo/:houseId/:credentialType?relaId=:relaId',
)

export interface DictionaryEntry {
  value: string
  label: string
}

export const getNationalityDict = callList<DictionaryEntry>('GET /admin/dict/type/nationality_code')
