import { call } from '../call'

export interface Person {
  personId: string
  personName: string
  picUrl?: string
}

/** Nothing when the estate doesn't know the number. */
export const getPersonByPhone = call<Person | undefined, { phone: string }>('GET', '/pmd/person/phone/:phone')
