/*
 * Tests the report helpers from stored data to what the user reads: file names, the download with
 * its messages, recorded problems, and the points of patrol, inspection and site reports. Most
 * cases call pure functions with small literals; the download alone needs a stubbed phone and
 * page. The check reports share one fixture, so that only the word passed in makes the difference
 * between their two cases.
 */
import { host } from '@platform/host'
import type { Page } from '@platform/page'
import { shownToast } from '@platform/toast'
import { beforeEach, expect, test, vi } from 'vitest'
import { globalData } from '@estate/config/environment'
import { makeEstateResult } from '@estate/common/api/request'
import { downloadReport, reportFileName } from './download'
import { checkIssue, siteIssue } from './issues'
import { checkReport, itemsShown, siteReport } from './report'

// Vitest lifts this above the imports, so `downloadReport` already gets the permission that is
// always granted.
vi.mock('../permission', () => ({ requestPermission: async () => true }))

// Paths such as "/a.jpg" are completed with this host, which the expected addresses below rely on.
beforeEach(() => void (globalData.baseHostUrl = 'https://estate.test'))

// Each forbidden character becomes one underscore, so a newline and a backslash give two. Dots
// survive inside a name, but "." and ".." alone yield no name.
test.each([
  ['XJ-2026/05 第1号', 'XJ-2026_05 第1号.pdf'],
  ['XJ20260506', 'XJ20260506.pdf'],
  ['../../a', '.._.._a.pdf'],
  ['a\n\\b', 'a__b.pdf'],
  ['..', undefined],
  ['.', undefined],
  ['', undefined],
  [undefined, undefined],
])('the file of the report %o', (number, name) => expect(reportFileName(number)).toBe(name))

test.each([
  ['a phone without a viewer', async () => '/R1.pdf', '文件已下载到 /R1.pdf'],
  ['a full phone', () => Promise.reject(new Error()), '下载失败'],
])('a report on %s', async (_name, save, text) => {
  vi.spyOn(host.downloads, 'save').mockImplementation(save)
  // `loading` is all the page needs: `isGone` is undefined here, so the download carries on after
  // the request.
  const page = { loading: (work: Promise<unknown>) => work } as Page
  await downloadReport(page, 'R1', async () => makeEstateResult('', new ArrayBuffer(1), true))
  expect(shownToast.value?.text).toBe(text)
})

test('problems with what was recorded, in order', () => {
  expect(
    siteIssue({ issueDesc: '漏水', picture1: '/a.jpg', picture2: '', picture3: 'http://b.test/c' }),
  ).toEqual({
    text: '漏水',
    pictures: ['https://estate.test/a.jpg', 'http://b.test/c'],
    videos: [],
  })
  // The video comes first on purpose of the case: files are sorted by type, not by place. The full
  // address must come back unchanged.
  const annexes = [
    { fileType: '2' as const, filePath: '/v', firstFrameVideo: '/v.jpg' },
    { fileType: '1' as const, filePath: 'https://estate.test/p' },
  ]
  expect(checkIssue({ resultDesc: '一\r\n二', annexes })).toEqual({
    text: '一\r\n二',
    pictures: ['https://estate.test/p'],
    videos: [{ url: 'https://estate.test/v', poster: 'https://estate.test/v.jpg' }],
  })
  expect(checkIssue({})).toEqual({ text: '', pictures: [], videos: [] })
})

const head = {
  reportNo: 'R1',
  projectName: 'A',
  actualBeginTime: '8:00',
  actualEndTime: '',
  executePerson: '',
  pointCount: 2,
  pointAbnormalCount: 1,
  facilityPointCount: 0,
  facilityPointAbnormalCount: 0,
}
/**
 * The results 0, 1, 0, 1 make the second and fourth items abnormal, hence the numbers 2 and 4
 * below.
 */
const records = ['0', '1', '0', '1'].map((checkResult, index) => ({
  standardItemName: `${index}`,
  checkResult,
}))
const point = {
  pointId: 'P',
  pointName: '岗亭',
  checkCount: 4,
  abnormalCount: 2,
  recordStandardVos: [],
  issues: [],
}
/**
 * Status "2" marks a skipped point in an inspection only; a patrol ignores it and still lists its
 * abnormal items.
 */
const report = { ...head, pointList: [{ ...point, status: '2', records }] }

test.each([
  ['巡更' as const, [2, 4], ['巡更点位']],
  // Inspections skip points, and count rooms.
  ['巡检' as const, [], ['设备房', '巡检点位']],
])('the report of a %s', (word, abnormal, counts) => {
  const { points, ...shown } = checkReport(report, word)
  expect(itemsShown(points[0]!, true).map(({ number }) => number)).toEqual(abnormal)
  expect(itemsShown(points[0]!, false)).toHaveLength(4)
  expect(shown.counts.map(({ label }) => label)).toEqual(counts)
  // The missing end becomes a dash on the second line.
  expect(shown.rows[2]).toEqual([`${word}时间`, '8:00 -\n-'])
})

test('a site report lists the items of all standards of a point', () => {
  // One call makes one standard. The results 1, 2 and 3 are spread over two standards, and in a
  // site report only 2 is abnormal.
  const items = (...results: number[]) => ({
    items: results.map(itemCheckResult => ({ inspectionItem: '门', itemCheckResult })),
  })
  const { points } = siteReport({
    reportNo: 'X',
    spaceCount: 0,
    exceptionalSpaceCount: 0,
    pointTotal: 1,
    exceptionalPointTotal: 1,
    siteInspectionPointItems: [
      { tabName: 'A', siteInspectionStandards: [items(1, 2), items(3)], inspectionPointIssueVo: [] },
    ],
  })
  expect(points[0]!.items.map(({ isAbnormal }) => isAbnormal)).toEqual([false, true, false])
})
