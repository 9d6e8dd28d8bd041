import { bus } from '@platform/bus'
import { usePage } from '@platform/page'
import { globalData } from '@home/config/environment'
import { MqttModule } from '@home/utils/mqtt/mqtt_module'
import type { CoapReply } from '@home/utils/plugins'
import { deviceRecord } from './device-record'
import { reportTopic, type DeviceReport } from './reports'

/** Tells a page what a device reports, over the cloud or the home network, until the page goes. */
export function onDeviceReport(deviceId: string, told: (report: DeviceReport) => void) {
  const page = usePage({ show: subscribe })
  const mqtt = MqttModule.getInstance()
  /** The topic of the device's reports, once it is subscribed. */
  let topic = ''
  /** True when it comes: reports from before the subscription may have been missed. */
  let gap: Promise<boolean | void> | undefined

  function subscribe() {
    const detail = deviceRecord(deviceId)?.deviceDetail
    if (topic || !detail || globalData.lanEnv || page.isGone) return
    topic = reportTopic(detail)
    if (topic) gap = mqtt.subscribeMqttOne(topic)
  }

  const tell = (report?: DeviceReport) => String(report?.did) === deviceId && told(report!)
  page.on(bus, 'receiveMqttDeviceReportEmit', report => !globalData.lanEnv && tell(report))
  page.on(bus, 'sendMqttTopicMsg', ({ data }) => data?.method === 'report' && tell(data))
  page.on(bus, 'sendCoapMsg', ({ payload }: CoapReply<DeviceReport>) => tell(payload))
  page.ending(() => topic && mqtt.unsubscribeMqttOne(topic))

  return {
    /** Subscribes, if the record is here. True for the first time: a report before may have been missed, so load again. */
    listen() {
      subscribe()
      const hasGap = gap
      gap = undefined
      return hasGap
    },
  }
}
