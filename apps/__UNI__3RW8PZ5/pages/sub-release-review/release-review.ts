/*
 * Describes the review of goods that are to leave, as a searchable list and a detail page with the
 * steps to pass or refuse. The names of the goods' types come from a dictionary that is loaded
 * apart from the releases and shared by list and detail through typeName. A refusal leads to a
 * page of its own, which takes the release's id from the query and sends it with the reason.
 */
import { usePage } from '@platform/page'
import { shallowRef } from 'vue'
import type { DictionaryEntry } from '@estate/common/api/person/person'
import {
  getItemAuditDict,
  getRelease,
  getReleases,
  passRelease,
  rejectRelease,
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
import type { Refusal, RecordDetail, RecordList, Step } from '@estate/components/record/record-pages'
import { navigateToPage } from '@estate/router/router'
import { isSame } from '@estate/utils/same'

/**
 * Nothing is refused yet by this step; the reason has to be given on the next page first.
 */
const refuse: Step<ItemRelease> = {
  name: '拒绝',
  run: ({ id }) => navigateToPage('p-release-refuse', { id }),
}

/**
 * The request is made after the user has confirmed the question, unlike a refusal, which asks on
 * its own page.
 */
const pass = confirmedStep<ItemRelease>('通过', { title: '确认通过？', confirmText: '确认' }, ({ id }) =>
  passRelease({ id }),
)

/** On one line, and not much of it. */
function shortText(text = '') {
  // Line breaks are removed without a space in their place, so the words on both sides of one join
  // up.
  const line = text.replace(/[\r\n]/g, '')
  // 9 characters are shown whole; of 10 the first 9 are kept and three dots added.
  return line.length > 9 ? `${line.slice(0, 9)}...` : line
}

/** What staff see of goods that are to pass the gate. */
export function useReleaseReview() {
  // The array is replaced as a whole and never changed in place, so a shallow ref is enough to
  // update the titles.
  const types = shallowRef<DictionaryEntry[]>([])
  usePage({
    async load() {
      const { success, data } = await getItemAuditDict()
      // After a failure the list stays empty, and the titles show a dash for the type.
      if (success) types.value = data
    },
  })
  // Undefined until the dictionary has arrived. Because it reads the ref, what was rendered before
  // is updated then. Codes are compared by isSame, as value and itemType come from different
  // answers.
  const typeName = ({ itemType }: ItemRelease) =>
    types.value.find(({ value }) => isSame(value, itemType))?.label

  const list: RecordList<ItemRelease> = {
    tabs: [
      { name: '全部', status: '' },
      { name: '待确认', status: '0' },
      { name: '未通过', status: '9' },
      { name: '已确认', status: '1' },
    ],
    searchHint: '请输入申请人姓名或房屋信息',
    // The names differ on both sides: the page's search text is sent as queryString and the tab's
    // status as auditStatus.
    load: ({ status, text, current, size }) =>
      getReleases({ queryString: text, current, size, auditStatus: status }),
    // The type comes first, then the shortened description, so a title stays short whatever the
    // applicant has typed.
    title: release => `${typeName(release) ?? '-'} ${shortText(release.itemDesc)}`,
    stamp: releaseStamp,
    rows: [
      ['申请人', ({ operatorName }) => operatorName],
      releaseType,
      ['房屋信息', ({ houseName }) => houseName],
      releaseTime,
    ],
    open: ({ id }) => navigateToPage('p-release-detail', { id }),
  }

  const detail: RecordDetail<ItemRelease> = {
    load: ({ id = '' }) => getRelease({ id }),
    stamp: releaseStamp,
    rows: [...releaseRows(typeName), ['联系电话', ({ contactPhone }) => contactPhone], ...decisionRows],
    sections: releaseSections,
    // Only a release that waits for its decision, with status 0, can be decided; later ones are
    // for reading.
    steps: ({ auditStatus }) => (auditStatus === '0' ? [refuse, pass] : []),
  }

  return { list, detail }
}

/**
 * Describes the refusal page: a reason of at most 30 characters, a question before it is sent, and
 * the list that it belongs to.
 */
export const releaseRefusal: Refusal = {
  maxLength: 30,
  question: { title: '确认拒绝并提交原因？' },
  // The id is the one that the refuse step has put into the query, and the typed reason becomes
  // auditReason.
  send: ({ id = '' }, auditReason) => rejectRelease({ id, auditReason }),
  done: '审核已拒绝',
  list: 'p-release-review',
}
