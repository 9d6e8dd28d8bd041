import { expect, test } from 'vitest'
import type { RoomCheck } from '@estate/common/api/equipment/remote-inspection'
import {
  answerOrder,
  answerPoint,
  answerService,
  choiceOf,
  missingAt,
  newCheck,
  runOf,
} from './inspection-run'

const room = (more: Partial<RoomCheck> = {}) => ({ ...newCheck({ name: '配电房' }), ...more })
const service = answerService([
  { id: '1', serviceName: '设备' },
  { id: '2', serviceName: '水泵' },
])

test('a project, or some of its rooms', () => {
  const project = { deptId: '7', name: '澜湾花园', isStation: 0, facilitySpaceId: '' }
  expect(choiceOf([project])).toEqual({
    projectId: '7',
    projectName: '澜湾花园',
    selectDeviceSpaceIdList: [],
  })
  const rows = ['a', 'b'].map(facilitySpaceId => ({
    facilitySpaceId,
    name: '房',
    projectId: '7',
    projectName: '澜湾花园',
  }))
  expect(choiceOf(rows)).toMatchObject({ projectId: '7', selectDeviceSpaceIdList: ['a', 'b'] })
})

test.each<[string, Partial<RoomCheck>, string | undefined]>([
  ['nothing', {}, '请选择点位是否正常'],
  ['pictures', { picUrlList: ['a'], checkResult: 1, resultDesc: '好' }, '请选择图片检查结果'],
  ['no words', { ...answerPoint(true) }, '请输入本次巡检结果'],
  ['in order', { ...answerPoint(true), resultDesc: '好' }, undefined],
  ['an order of no service', { ...answerPoint(false), createOrder: 1, resultDesc: '坏' }, '请选择服务类型'],
  ['an order', { ...answerPoint(false), createOrder: 1, ...service, resultDesc: '坏' }, undefined],
])('a room with %s', (_name, answers, missing) => expect(missingAt(room(answers))).toBe(missing))

test('only a room that is not in order gets a repair', () => {
  expect(answerOrder(room(), true)).toEqual({})
  const broken = room({ ...answerPoint(false), ...service })
  expect(answerOrder(broken, true)).toEqual({ createOrder: 1, submitOrder: 1 })
  expect({ ...broken, ...answerPoint(true) }).toMatchObject({ orderType: '', submitOrder: undefined })
})

test('the run as it is sent', () => {
  const who = { staffName: '王强', userId: 'u' }
  const choice = { projectId: '7', projectName: 'A', selectDeviceSpaceIdList: [] }
  const run = runOf(choice, [room(), room({ name: '水泵房' })], [], who, new Date(2026, 4, 31, 9, 5, 7))
  expect(run).toMatchObject({
    taskDesc: 'A、配电房、水泵房2026-05-31 09:05:07 远程巡检',
    taskEndTime: '2026-06-01 09:05:07',
    executePersonId: 'u',
    roomCheckVoList: [{ name: '配电房', createOrder: 0 }, { name: '水泵房' }],
  })
})
