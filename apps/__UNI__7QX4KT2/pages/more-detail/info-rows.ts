/*
 * Builds the titled values that describe a device or a camera, with a dash for what isn't known.
 */
import type { CameraInfo } from '@home/api/camera'
import type { DeviceDetail, DpValue } from '@home/store/types'

/**
 * Only undefined and the empty string become a dash; 0 and false are printed.
 */
const row = (title: string, value?: DpValue, when = true) => ({
  title,
  value: value === undefined || value === '' ? '-' : String(value),
  when,
})

/**
 * Rows for gateways only stay in the list with `when` false; nothing is filtered here.
 */
export function deviceInfoRows({ deviceType, deviceUuid, channel }: DeviceDetail, address?: DpValue) {
  const isGateway = deviceType === '0'
  return [
    row('IP地址', address, isGateway),
    row('Mac地址', deviceUuid),
    row('设备时区', 'Asia/Shanghai', isGateway),
    row('信道', channel, isGateway),
  ]
}

export const cameraInfoRows = ({ deviceUuid }: DeviceDetail, camera: CameraInfo = {}) => [
  row('型号', camera.model),
  row('SN号', camera.deviceUuid),
  row('Mac地址', deviceUuid),
  row('产品ID', camera.productId),
]
