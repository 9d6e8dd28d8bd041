/*
 * Checks the form of a maintenance item and its list of materials, by the outcome of each check
 * and the toast the user reads. Items are built by `item` with just the fields that matter to a
 * case, and a new answer is filled in on top of its defaults. The toast is state shared by all
 * tests here.
 */
import { shownToast } from '@platform/toast'
import { beforeEach, expect, test } from 'vitest'
import type { PickedFile } from '@estate/common/api/file/file'
import type { MaintainItem } from '@estate/common/api/equipment/maintenance'
import { checkForm } from '@estate/components/form/checks'
import { answerChecks, newAnswer, resultOf, type Answer } from './answers'
import { checkMaterials, totalOf } from './materials'

const item = (operateType: string, more: Partial<MaintainItem> = {}): MaintainItem => ({
  itemId: '1',
  operateType,
  description: '',
  ...more,
})
const file = (name: string): PickedFile => ({
  url: `blob:${name}`,
  type: 'image',
  upload: true,
  netWorkUrl: `/${name}`,
  fileName: name,
})

// Without this reset, a case that expects no toast would still find the one of the case before.
beforeEach(() => (shownToast.value = undefined))

// The last column is the expected toast; where it is left out, the form must pass. A default
// choice counts as an answer. A value above its maximum passes too, because the checks ask whether
// a figure is filled in, not whether it is in range.
test.each<[string, MaintainItem, Partial<Answer>, string?]>([
  ['a choice', item('0'), {}, '保养结果不能为空！'],
  ['a choice with a default', item('1', { defaultItem: '机房;井道' }), {}],
  ['yes or no', item('3'), {}, '请选择是/否！'],
  ['a value out of range', item('6', { thresholdMax: 65 }), { result: '90' }],
  ['pictures as the answer', item('4', { photoRequire: '0' }), {}, '请上传至少一张图片！'],
  ['a video as the answer', item('5', { descRequire: '2' }), { video: [file('v')] }, '描述不能为空！'],
  ['required evidence', item('2', { photoRequire: 2 }), { result: '好' }, '请上传至少一张图片！'],
  ['optional evidence', item('2', { photoRequire: '1', videoRequire: '1' }), { result: '好' }],
])('%s', (_name, asked, given, problem) => {
  expect(checkForm({ ...newAnswer(asked), ...given }, answerChecks(asked))).toBe(!problem)
  expect(shownToast.value?.text).toBe(problem)
})

// The files of both fields end up in one list, where `fileType` tells pictures ('1') from the
// video ('2').
test('pictures are sent before the video', () => {
  const answer = { ...newAnswer(item('4')), pictures: [file('a'), file('b')], video: [file('v')] }
  expect(resultOf(item('4'), answer).maintenanceItemAnnexAddVoList).toEqual([
    { fileType: '1', filePath: '/a', fileName: 'a' },
    { fileType: '1', filePath: '/b', fileName: 'b' },
    { fileType: '2', filePath: '/v', fileName: 'v' },
  ])
})

const amountProblem = '物料金额只能输入数字，且不能是负数！'
test.each([
  [[], '0.00'],
  [['0', '', '12.5'], '12.50'],
  [['3', '-1'], '3.00', amountProblem],
  [['1.2.3', '.5'], '0.50', amountProblem],
])('materials for %j', (amounts, total, problem?: string) => {
  const materials = amounts.map(amount => ({ desc: '油', amount }))
  expect([totalOf(materials), checkMaterials(materials)]).toEqual([total, !problem])
  expect(shownToast.value?.text).toBe(problem)
})

// The wrong amount stands in the first material, the missing description in the second;
// descriptions are checked over the whole list first.
test('a material without a description comes before a wrong amount', () => {
  expect(
    checkMaterials([
      { desc: '油', amount: '-1' },
      { desc: '', amount: '' },
    ]),
  ).toBe(false)
  expect(shownToast.value?.text).toBe('物料说明不能为空')
})
