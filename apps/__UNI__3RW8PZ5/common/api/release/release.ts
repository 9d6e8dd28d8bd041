import { call } from '../call'
import type { DictionaryEntry } from '../person/person'

/** The types of goods that can be taken out. */
export const getItemAuditDict = call<DictionaryEntry[]>('GET', '/pmd/projectItemAudit/getDict')
