import { bus } from '@platform/bus'
import { usePage } from '@platform/page'
import { globalData } from '../../config/environment'
import { MqttModule } from '../../utils/mqtt/mqtt_module'
import type { CoapReply } from '../../utils/plugins'
import { deviceRecord } from './device-record'
import { reportTopic, type DeviceReport } from './reports'

/** Tells a page what a device reports, over the cloud or the home network, until the page goes. */
export function onDeviceReport(deviceId: string, told: (report: DeviceReport) => void) {
  const page = usePage({ show: listen })
  const mqtt = MqttModule.getInstance()
  /** Where the cloud passes the device's reports on, while they are wanted. */
  let topic = ''

  function listen() {
    const detail = deviceRecord(deviceId)?.deviceDetail
    if (topic || !detail || globalData.lanEnv) return
    topic = reportTopic(detail)
    if (topic) mqtt.subscribeMqttOne(topic)
  }

  function pause() {
    if (topic) mqtt.unsubscribeMqttOne(topic)
    topic = ''
  }

  const tell = (report?: DeviceReport) => String(report?.did) === deviceId && told(report!)
  page.on(bus, 'receiveMqttDeviceReportEmit', report => !globalData.lanEnv && tell(report))
  page.on(bus, 'sendMqttTopicMsg', ({ data }) => data?.method === 'report' && tell(data))
  page.on(bus, 'sendCoapMsg', ({ payload }: CoapReply<DeviceReport>) => tell(payload))
  page.ending(pause)

  return {
    /** Hears the device from now on, if its record is here and it isn't heard yet. */
    listen,
    /** Hears nothing over the cloud until `listen`. */
    pause,
  }
}
