/*
 * Describes the list of household applications as data for a shared list page, and the refusal of
 * one as data for a shared refusal page. The stamp and rows are also used by the detail page, so a
 * change here shows in both places.
 */
import {
  getHouseholdApplications,
  verifyHouseholdApplication,
  type Resident,
} from '@estate/common/api/house/residents'
import { HouseholdType } from '@estate/common/dictionaries'
import { backToList } from '@estate/components/resident/back-to-list'
import { recordOf } from '@estate/components/record/record-of'
import type { Refusal, RecordList } from '@estate/components/record/record-pages'
import { maskPhone } from '@estate/components/visit/visit-rows'
import type { Row } from '@estate/components/record/rows'
import { navigateToPage } from '@estate/router/router'
import { houseText } from '@estate/utils/text'

/**
 * A number and a string find the same key. A state without an entry, or none at all, gives
 * undefined and so no stamp.
 */
const stamps: Record<string, string | undefined> = {
  1: 'common/icon_wait_check.png',
  2: 'common/icon_label_pass_green.png',
  9: 'common/icon_accept_check_failure.png',
  3: 'common/icon_finish_back.png',
}
export const applicationStamp = ({ auditStatus = '' }: Resident) => stamps[auditStatus]

export const applicantRows: Row<Resident>[] = [
  ['姓名', ({ personName }) => personName],
  ['手机号', ({ telephone }) => maskPhone(telephone)],
  ['身份', ({ householdType }) => HouseholdType[householdType]],
]

/** The applications for houses on which staff decide. */
export const checkList: RecordList<Resident> = {
  tabs: [
    { name: '待审核', status: '1' },
    { name: '已完成', status: '2,9,3' },
  ],
  // The status of the tab is sent as it stands, so one request covers the three decided states.
  load: ({ status, current, size }) => getHouseholdApplications({ auditStatus: status, current, size }),
  title: houseText,
  stamp: applicationStamp,
  rows: applicantRows,
  // Only the id is passed on; the detail page loads the application itself.
  open: ({ relaId }) => navigateToPage('p-tenement-check-detail', { data: JSON.stringify({ relaId }) }),
}

/** The page gets the whole application with what was chosen for its approval. */
export const applicationRefusal: Refusal = {
  maxLength: 200,
  question: { title: '确定完成？', content: '完成后将返回身份认证列表' },
  // The state follows the spread, so 9 replaces the one that came with the application.
  send: ({ data }, auditReason) =>
    verifyHouseholdApplication({ ...recordOf<Resident>(data)!, auditStatus: 9, auditReason }),
  done: '操作成功',
  list: backToList,
}
