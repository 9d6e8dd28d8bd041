import { expect, test } from 'vitest'
import type { SiteInspectionOrder, SiteInspectionPoint } from '@estate/common/api/equipment/local-inspection'
import { actionAt, codeOf, completionOf, countsOf, isInspected, stateOf } from './points'

const point = (
  checkStatus: number | string,
  checkResult?: number | string,
  more = {},
): SiteInspectionPoint => ({
  inspectionPointId: 'P',
  inspectionPointName: '水泵房',
  inspectionPointType: 0,
  checkStatus,
  checkResult,
  ...more,
})
const order = (more: Partial<SiteInspectionOrder>): SiteInspectionOrder => ({
  orderNo: 'X1',
  projectId: '7',
  status: 3,
  total: 0,
  remain: 0,
  exceptional: 0,
  totalItem: 0,
  exceptionalItem: 0,
  ...more,
})

test.each([
  ['open', point(0), '未签到', 'signIn', 'signIn'],
  ['left half-way', point('1'), '已签到', 'check', 'check'],
  ['left half-way, though in order so far', point(1, 1), '点位合格', 'check', 'check'],
  ['in order', point(3, '1'), '点位合格', undefined, 'append'],
  ['abnormal', point('3', 2), '点位异常', 'append', 'append'],
])('a point that is %s', (_name, place, text, action, withEvidence) => {
  expect(stateOf(place).text).toBe(text)
  expect(actionAt({ buttons: ['19'] }, place, false)).toBe(action)
  expect(actionAt({ buttons: [19] }, place, true)).toBe(withEvidence)
  expect(actionAt({ buttons: ['7'] }, place, true)).toBeUndefined()
})

test.each([
  [{ qrCodeType: 'DEVICE_INFO', deviceId: 'D' }, 'D'],
  [{ qrCodeType: 'FACILITY_SPACE', deviceId: 'D', facilitySpaceId: 'F' }, 'F'],
  [{ qrCodeType: 'INSPECTION_POINT' }, 'P'],
  [{}, undefined],
])('the code of a point with %j', (more, id) => expect(codeOf(point(0, undefined, more)).id).toBe(id))

test('the figures tell what is left, and what was looked at once time is up', () => {
  const names = (more: object) => countsOf(order(more)).map(({ name }) => name)
  expect(names({})).toEqual(['应检点位', '剩余点位', '异常点位'])
  expect(names({ isOverTime: '1' })).toEqual(names({ status: '99' }))
  expect(names({ status: 99 })).toEqual(['应检点位', '异常点位', '应检项', '异常项'])
})

test('an order ends with its figures, once every point has a result', () => {
  const room = { inspectionPointType: '1' }
  const points = [point(3, 1), point(3, '2', room), point(3, 1, room)]
  expect([isInspected({ points }), isInspected({ points: [...points, point(1)] }), isInspected({})]).toEqual([
    true,
    false,
    true,
  ])
  expect(completionOf(order({ points, total: 3 }))).toEqual({
    repairNo: 'X1',
    status: 3,
    pointTotal: 3,
    exceptionalPointTotal: 0,
    inspectionStatus: 2,
    spaceCount: 2,
    exceptionalSpaceCount: 1,
  })
})
