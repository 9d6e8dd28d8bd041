import { deviceOf } from '../records'
import type { Replacements } from '../replacements'
import { Refusal, type Services } from './service'

/** "/device/v1/…/replace…": new devices in the place of old ones. */
export const replacementServices = (replacements: Replacements): Services => ({
  'POST /device/v1/sub/device/new-device-is-replaceable': ({ world, values: { deviceId } }) => ({
    isReplaceable: !world.scenes.some(({ triggerList, actionList }) =>
      JSON.stringify([triggerList, actionList]).includes(deviceId),
    ),
  }),

  'POST /device/v1/sub/device/get-replace-list': ({ world, values }) =>
    replacements
      .candidates(deviceOf(world, values.deviceId))
      .map(({ deviceId, deviceName }) => ({ deviceId, deviceName })),

  'POST /device/v1/sub/device/replace': ({ world, values: { newDeviceId, oldDeviceId } }) =>
    replacements.startDevice(deviceOf(world, newDeviceId), deviceOf(world, oldDeviceId)),

  'POST /device/v1/sub/device/replace/result': ({ values }) =>
    replacements.result(values.runId, { code: -1 }),

  'PUT /device/v1/gateway/replace'({ world, values: { newGatewayId, oldGatewayId } }) {
    const old = world.device(oldGatewayId)
    if (old?.categoryCode !== 'GW00') throw new Refusal('旧网关不存在')
    replacements.startGateway(deviceOf(world, newGatewayId), old)
  },

  'POST /device/v1/gateway/replace/result': ({ values }) =>
    replacements.result(values.oldGatewayId, { replaceStatus: 'inProgress' }),
})
