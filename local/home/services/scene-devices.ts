import type { DeviceFeature } from '@home/components/data-point-picker/features'
import type { DataPoint } from '@home/store/types'
import { catalogue } from '../tables/products'
import { pictureUrl } from '../records'
import type { Device } from '../world'
import { found, type Services } from './service'

/** Readings whose numbers are states. */
const states: Record<string, string[]> = {
  pir_state: ['有人移动', '无人经过'],
  presence_state: ['无人状态', '有人状态', '有人静止', '有人运动'],
  watersensor_state: ['正常', '浸水'],
  smoke_sensor_status: ['正常', '告警'],
  gas_sensor_status: ['正常', '告警'],
}

/** What happens at a device, by the panel that shows it: the data point that tells, and the text. */
const events: Record<string, [dpId: number, text: string][]> = {
  'emergencybutton-page': [[1, '紧急呼叫']],
  'intelligentdoorlock-page': [
    [21, '门锁被打开'],
    [22, '多次开锁失败'],
  ],
  'pushpulllock-page': [[21, '门锁被打开']],
  'sceneswitch-page': [[31, '按键被按下']],
}

/** From here on the events come from the keys of a panel. */
const firstKeyEvent = 10000

const choicesOf = ({ property, enumList }: DataPoint) =>
  enumList ?? states[property]?.map((text, value) => ({ value, text }))

const isSceneKey = ({ property }: DataPoint) => property.startsWith('scene_')

function typeOf(point: DataPoint) {
  if (isSceneKey(point) || choicesOf(point)) return 'enum'
  return typeof point.value === 'boolean' ? 'boolean' : 'int'
}

const toFeature = (point: DataPoint): DeviceFeature => ({
  dpId: point.dpid,
  showId: `properties_${point.dpid}`,
  type: typeOf(point),
  functionType: 'properties',
  dpName: point.property,
  dpDescription: point.propertyAnotherName ?? point.propertyName,
})

const eventsOf = ({ component }: Device): DeviceFeature[] =>
  (events[component] ?? []).map(([dpId, text]) => ({
    dpId,
    showId: `events_${dpId}`,
    type: 'boolean',
    functionType: 'events',
    eventId: component === 'sceneswitch-page' ? firstKeyEvent + dpId : dpId,
    dpName: `event_${dpId}`,
    dpDescription: text,
  }))

/** Type 1: what a condition can wait for. 2: what an action can set. */
function featuresOf(device: Device, type: unknown) {
  // What a wall screen shows of the family are lists, which no scene reads or sets.
  const points = device.points.filter(({ property }) => !property.endsWith('_list'))
  return Number(type) === 1
    ? [...points.map(toFeature), ...eventsOf(device)]
    : points.filter(({ control }) => control).map(toFeature)
}

const productOf = ({ productId }: Device) => catalogue.find(product => product.productId === productId)

/** What scenes may do with devices. */
export const sceneDeviceServices: Services = {
  'GET /device/v1/scene/device/list'({
    world,
    values: { spaceId, configType, roomId, deviceType, deviceId },
  }) {
    const key = deviceType === 'zigbee' ? found(world.device(deviceId), '设备') : undefined
    return world.devices
      .filter(device => device.spaceId === spaceId && (!roomId || device.roomId === roomId))
      .filter(device => !key || (device.gatewayId === key.gatewayId && device !== key))
      .filter(device => productOf(device)?.hasScene && featuresOf(device, configType).length)
      .map(device => ({
        deviceId: device.deviceId,
        deviceName: device.deviceName,
        pictureUrl: pictureUrl(device),
        productId: device.productId,
        productName: productOf(device)?.label,
        gatewayId: device.gatewayId,
        gatewayProductId: world.device(device.gatewayId ?? '')?.productId,
      }))
  },

  'GET /device/v1/scene/device/model'({ world, values: { deviceId, type } }) {
    const device = found(world.device(deviceId), '设备')
    const { categoryCode, productId } = device
    return { categoryCode, productId, modelList: featuresOf(device, type) }
  },

  'GET /device/v1/scene/dp/spec'({ world, values: { productId, dpid } }) {
    const { points } = found(
      world.devices.find(device => device.productId === productId),
      '设备',
    )
    const point = found(points.find(other => other.dpid === Number(dpid)))
    if (typeOf(point) === 'boolean' || isSceneKey(point)) return null
    const {
      value,
      scale = 1,
      min = 0,
      step = 1,
      max = Number(value) > 100 * scale ? 2000 : 100 * scale,
    } = point
    return { scale, min, max, step, enumList: choicesOf(point) }
  },
}
