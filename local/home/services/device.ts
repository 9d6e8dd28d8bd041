import type { DpControls } from '@home/store/types'
import { catalogue } from '../tables/products'
import { deviceDetail, groupDetail, pictureUrl } from '../records'
import { toldScene } from '../scenes'
import type { HomeWorld } from '../world'
import { found, Refusal, type Services } from './service'

/** A central control screen keeps only those of the listed scenes that it knows. */
function forScreen(world: HomeWorld, controls: DpControls): DpControls {
  const { 1: text } = controls
  if (!text) return controls
  const scenes: { sceneId: unknown }[] = JSON.parse(String(text))
  return { ...controls, 1: JSON.stringify(scenes.filter(({ sceneId }) => toldScene(world, sceneId))) }
}

/** "/device/…": products, devices and groups. */
export const deviceServices: Services = {
  'GET /device/v1/product/common/config': () => catalogue,

  'GET /device/v1/app/product/update/icon': ({ world, values }) =>
    Number(values.timestamp) >= world.startTime
      ? { timestamp: world.startTime, resulList: [] }
      : {
          timestamp: world.startTime,
          resulList: [...new Set(world.devices.map(pictureUrl))].map(icon => ({ icon })),
        },

  'POST /device/v1/get/device/state/by/device/id/list': ({ world, body }) =>
    world.devices
      .filter(({ deviceId }) => body.includes(deviceId))
      .map(({ deviceId, state }) => ({ deviceId, state })),

  'POST /device/v1/list/device/group/detail': ({ world, values: { ids } }) => ({
    spaceDeviceDetailVOList: world.devices
      .filter(({ deviceId }) => ids.includes(deviceId))
      .map(device => deviceDetail(world, device)),
    groupControlVOList: world.groups
      .filter(({ deviceId }) => ids.includes(deviceId))
      .map(group => groupDetail(world, group)),
  }),

  'GET /device/v1/device/detail/:deviceId': ({ world, values }) =>
    deviceDetail(world, found(world.device(values.deviceId), '设备')),

  'POST /device/v1/device/control'({ world, values: { deviceId, dpControls } }) {
    const device = found(world.device(deviceId), '设备')
    const controls = device.categoryCode === 'GW02' ? forScreen(world, dpControls) : dpControls
    if (!world.command(device, controls)) throw new Refusal('设备已离线')
  },

  'POST /device/v1/device/name/update'({ world, values: { deviceId, deviceName } }) {
    found(world.device(deviceId), '设备').deviceName = deviceName
  },

  'POST /device/v1/dp/name/update'({ world, values }) {
    const { points } = found(world.device(values.deviceId), '设备')
    found(points.find(point => point.property === values.property)).propertyAnotherName =
      values.propertyAnotherName
  },

  'GET /device/v1/alarm/info': ({ world, values }) => ({
    alarmInfo: found(world.device(values.deviceId), '设备').alarmSettings,
  }),

  'POST /device/v1/alarm/settings'({ world, values: { deviceId, settings } }) {
    for (const alarm of found(world.device(deviceId), '设备').alarmSettings) {
      alarm.checked = settings[alarm.enName] ?? alarm.checked
    }
  },
}
