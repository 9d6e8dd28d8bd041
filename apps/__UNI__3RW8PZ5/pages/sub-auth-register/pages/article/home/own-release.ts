/*
 * Describes the owner's list and detail page of item releases as data for the shared record pages.
 * The list loads by the status of its tab and opens a record by its id; the detail page loads that
 * record again and offers steps that depend on its audit status. Rows, sections and stamps come
 * from the shared release rows, with the item type's text supplied from here.
 */
import {
  getOwnReleases,
  getRelease,
  revokeRelease,
  type ItemRelease,
} from '@estate/common/api/release/release'
import { confirmedStep } from '@estate/components/record/confirmed-step'
import {
  decisionRows,
  releaseRows,
  releaseSections,
  releaseStamp,
  releaseTime,
  releaseType,
} from '@estate/components/release/release-rows'
import type { RecordDetail, RecordList, Step } from '@estate/components/record/record-pages'
import { navigateToPage } from '@estate/router/router'
import { useMainStore } from '@estate/store/main'

export const itemTypes = { 1: '家具建材', 99: '其他物品' }

/**
 * Compares with the text '1'; whatever else comes, 99 included, reads as 其他物品.
 */
const itemTypeText = ({ itemType }: ItemRelease) => (itemType === '1' ? itemTypes[1] : itemTypes[99])

const revoke = confirmedStep<ItemRelease>(
  '撤销',
  '是否确认撤销该物品放行申请',
  ({ id }) => revokeRelease({ id }),
  { leaves: true },
)

const applyAgain: Step<ItemRelease> = {
  name: '重新申请',
  // The whole release travels as JSON text, so the application form can be filled from it without
  // another request.
  run: release => navigateToPage('h-article-release-apply', { data: JSON.stringify(release) }),
}

export const ownReleaseList: RecordList<ItemRelease> = {
  tabs: [
    { name: '已确认', status: '1' },
    { name: '未确认', status: '0' },
  ],
  // The user is read at each load and not once at import, so the list follows whoever is signed in
  // by then.
  load: ({ status, current, size }) =>
    getOwnReleases({ current, size, currentState: status, operator: useMainStore().userId }),
  title: release => `${itemTypeText(release)} ${release.itemDesc ?? ''}`,
  stamp: releaseStamp,
  rows: [releaseType, releaseTime],
  open: ({ id }) => navigateToPage('h-article-release-detail', { id }),
}

/** Once it is passed, this is what the owner shows at the gate. */
export const ownReleaseDetail: RecordDetail<ItemRelease> = {
  load: ({ id = '' }) => getRelease({ id }),
  stamp: releaseStamp,
  rows: [...releaseRows(itemTypeText), ...decisionRows],
  sections: releaseSections,
  // Status 0 can be revoked and 9 applied for again. Other statuses find no entry and get an empty
  // list of steps.
  steps: ({ auditStatus }) => ({ 0: [revoke], 9: [applyAgain] })[auditStatus] ?? [],
}
