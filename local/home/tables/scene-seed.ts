/*
 * Fills a world with sample scenes, scene keys and group controls. writeAction and deviceTrigger
 * both build on deviceValue, which finds the data point and makes the shared body and its text.
 * addScenes finds devices by name and points by dpid, so the devices must already be in the world
 * with their names and points. Scenes come first, because the scene keys refer to the ids that add
 * returns.
 */
import type { GroupControlScene, GroupType } from '@home/api/group-control'
import type { SceneAction, SceneRecord, SceneTrigger } from '@home/store/scene-types'
import type { DataPoint, DpValue } from '@home/store/types'
import { pictureUrl } from '../records'
import type { Device, Family, HomeWorld } from '../world'

const pictures = {
  batch: 'common/yijianzhixing-icon@2x.png',
  automatic: 'common/shebeizhuangtai-icon@2x.png',
  default: 'common/yijianzhixing-icon@2x.png',
}

/**
 * Booleans are handled before the enumList, so they read as on or off. For the others the list is
 * tried first: 2 on a curtain's control gives '关闭', while a brightness of 80 has no list and gives
 * '80'.
 */
const textOf = ({ enumList }: DataPoint, value: DpValue) =>
  typeof value === 'boolean'
    ? value
      ? '开启'
      : '关闭'
    : (enumList?.find(entry => entry.value === value)?.text ?? String(value))

/** What conditions and actions say of a device's data point and its value. */
function deviceValue(device: Device, dpidKey: number, dpidValue: DpValue) {
  const { deviceId, deviceName, productId, gatewayId } = device
  // The device must have this dpid; otherwise reading propertyName below throws.
  const point = device.points.find(({ dpid }) => dpid === dpidKey)!
  return {
    text: `${point.propertyName}:${textOf(point, dpidValue)}`,
    body: {
      deviceId,
      deviceName,
      productId,
      gatewayId,
      imgUrl: pictureUrl(device),
      dpidKey,
      dpidValue,
      termType: 'eq' as const,
      propertiesName: point.property,
      specialMsg: point.propertyName,
      functionType: 'properties',
    },
  }
}

export function writeAction(device: Device, dpid: number, value: DpValue): SceneAction {
  const { body, text } = deviceValue(device, dpid, value)
  return { actionType: 'deviceWrite', deviceWriteAction: { ...body, actionDescribe: text } }
}

export function deviceTrigger(device: Device, dpid: number, value: DpValue): SceneTrigger {
  const { body, text } = deviceValue(device, dpid, value)
  return {
    triggerType: 'deviceProperty',
    devicePropertyCondition: { ...body, propertiesValue: value, conditionDescribe: text },
  }
}

/** Scenes of every kind, one of them no longer valid, and a group control of each type. */
export function addScenes(world: HomeWorld, { spaceId }: Family) {
  const find = (name: string) => world.device(name)!
  const write = (name: string, dpid: number, value: DpValue) => writeAction(find(name), dpid, value)

  // more is spread last, so it can replace a default such as the empty triggerList. The returned
  // id is what a scene key needs to start the scene.
  function add(
    sceneType: keyof typeof pictures,
    name: string,
    actionList: SceneAction[],
    more: Partial<SceneRecord> = {},
  ) {
    const id = world.newSceneId()
    world.scenes.push({
      id,
      sceneInfoId: id,
      spaceId,
      name,
      sceneType,
      backgroundUrl: pictures[sceneType],
      andStatus: false,
      state: 1,
      triggerList: [],
      actionList,
      ...more,
    })
    return id
  }

  const home = add('batch', '回家', [
    write('客厅开关', 1, true),
    write('客厅调光灯', 1, true),
    write('客厅调光灯', 2, 80),
  ])
  const away = add('batch', '离家', [
    write('客厅开关', 1, false),
    write('客厅调光灯', 1, false),
    write('客厅窗帘', 1, 2),
  ])
  // A copy with a new id that is not added to world.devices, so the scene refers to a device the
  // family does not have. The copy keeps the points, which writeAction needs to describe dpid 1.
  const removed = { ...find('客厅空调'), deviceId: world.newId(), deviceName: '旧空调' }
  add('batch', '夏夜', [write('客厅窗帘', 1, 2), writeAction(removed, 1, true)])
  add('automatic', '开门亮灯', [write('客厅开关', 2, true)], {
    triggerList: [deviceTrigger(find('入户门磁'), 1, true)],
  })
  add('default', '观影', [write('客厅窗帘', 1, 2), write('客厅调光灯', 2, 20)])
  add('default', '睡眠', [write('客厅开关', 1, false), write('客厅调光灯', 1, false)])

  // The inner key is the dpid of a scene key. On the scene switch, 1 is the first key. On the
  // multifunction panel the scene keys start at 11, so 13 is the third, which dataPoints starts in
  // scene mode.
  for (const { deviceId, component } of world.devices) {
    if (component === 'sceneswitch-page') world.keyScenes[deviceId] = { 1: home }
    if (component === 'multifunction-page') world.keyScenes[deviceId] = { 13: away }
  }

  // Each inner list becomes one action per device. The switches have [1] and [2] apart, so two
  // keys of a switch are separate members; a dimmer has its switch, brightness and colour
  // temperature in one.
  const groups: [name: string, type: GroupType, component: string, keys: number[][]][] = [
    ['全屋灯光', 'switch', 'canelswitch-page', [[1], [2]]],
    ['灯光氛围', 'light', 'dimmerswitch-page', [[1, 2, 24]]],
    ['全屋窗帘', 'curtain', 'curtain-page', [[1, 2]]],
  ]
  for (const [groupName, groupType, component, keys] of groups) {
    const members = world.devices.filter(device => device.component === component).slice(0, 2)
    world.groupControls.push({
      id: world.newId(),
      spaceId,
      groupName,
      groupType,
      groupActions: members.flatMap(device => keys.flatMap(dpids => member(device, dpids))),
      lastStatus: groupType === 'curtain' ? '2' : 'false',
      isActive: 1,
    })
  }
}

/**
 * Dpids the device lacks are left out, and a device with none of them gives an empty list, which
 * flatMap drops. With [1, 2, 24], a dimmer without 24 keeps 1 and 2. The first point found gives
 * desc and dpKey.
 */
function member(device: Device, dpids: number[]): GroupControlScene['groupActions'] {
  const { deviceId, deviceName, categoryCode } = device
  const points = device.points.filter(({ dpid }) => dpids.includes(dpid))
  if (!points[0]) return []
  return [
    {
      deviceId,
      deviceName,
      categoryCode,
      pictureUrl: pictureUrl(device),
      desc: points[0].propertyAnotherName,
      dpKey: points[0].dpid,
      properties: points.map(({ dpid, property, propertyAnotherName }) => ({
        dpidKey: dpid,
        propertiesName: property,
        dpidName: propertyAnotherName,
      })),
    },
  ]
}
