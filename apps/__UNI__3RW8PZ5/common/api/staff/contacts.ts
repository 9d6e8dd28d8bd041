import { call } from '../call'

export interface ServiceContact {
  personName: string
  phone?: string
}

const getContacts = call<ServiceContact[], { projectId: null }>('POST', '/pmd/staff/servicePerson/list', {
  empty: [],
})

/** The project is that of the request's headers. */
export const getServiceContacts = () => getContacts({ projectId: null })
