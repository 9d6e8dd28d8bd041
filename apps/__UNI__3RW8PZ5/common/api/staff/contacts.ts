import { callList } from '../call'

export interface ServiceContact {
  personName: string
  phone?: string
}

const getContacts = callList<ServiceContact, { projectId: null }>('POST /pmd/staff/servicePerson/list')

/** The project is that of the request's headers. */
export const getServiceContacts = () => getContacts({ projectId: null })
