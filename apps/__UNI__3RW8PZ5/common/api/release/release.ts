/*
 * Goods releases are applied for, listed, read, decided and revoked through these calls, which are
 * typed around one record. The user's own list and the general one ask the same address and differ
 * only in the filters they send. The form for a new application is cut out of the record, so a
 * field added there becomes part of the form unless it is omitted as well.
 */
import type { PageQuery } from '@platform/pager'
import { call, callList, callPage } from '../call'
import type { DictionaryEntry } from '../person/person'

/** The types of goods. */
export const getItemAuditDict = callList<DictionaryEntry>('GET /pmd/projectItemAudit/getDict')

/** An application to carry goods through the gate on one day. */
export interface ItemRelease {
  id: string
  /** "0" waits, "1" passed, "9" refused. */
  auditStatus: string
  houseName: string
  contactPhone: string
  openTime: string
  /** "1" out, "2" in. */
  openType: string
  itemType: string
  itemDesc?: string
  plateNumber?: string
  picUrl1?: string
  picUrl2?: string
  picUrl3?: string
  operatorName?: string
  auditorName?: string
  auditReason?: string
}

/** `currentState`: "1" = decided, "0" = not yet. */
export const getOwnReleases = callPage<ItemRelease, PageQuery & { currentState: string; operator: string }>(
  'GET /pmd/projectItemAudit/page',
)

export const getReleases = callPage<ItemRelease, PageQuery & { auditStatus: string; queryString: string }>(
  'GET /pmd/projectItemAudit/page',
)

export const getRelease = call<ItemRelease, { id: string }>('GET /pmd/projectItemAudit/:id')

export const revokeRelease = call<unknown, { id: string }>('DELETE /pmd/projectItemAudit/:id')

export type ReleaseForm = Omit<
  ItemRelease,
  'id' | 'auditStatus' | 'operatorName' | 'auditorName' | 'auditReason'
>

export const applyRelease = call<unknown, ReleaseForm>('POST /pmd/projectItemAudit')

export const passRelease = call<unknown, { id: string }>('PUT /pmd/projectItemAudit/passAudit/:id')

/**
 * Unlike the path for passing, this one has no place for the id, so the id goes along with the
 * reason.
 */
export const rejectRelease = call<unknown, { id: string; auditReason: string }>(
  'PUT /pmd/projectItemAudit/rejectAudit',
)
