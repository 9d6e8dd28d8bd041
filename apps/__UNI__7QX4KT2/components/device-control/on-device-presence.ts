import { bus } from '@platform/bus'
import { usePage } from '@platform/page'
import { globalData } from '@home/config/environment'
import type { OnlineState } from '@home/store/types'
import { MqttModule } from '@home/utils/mqtt/mqtt_module'
import { presenceTopics } from '@home/utils/mqtt/mqtt-topics'
import { deviceRecord } from './device-record'

/**
 * Tells a page that a device comes and goes, once its record is here and `listen` was called. The home screen hears all
 * devices of its family, but not those of another one, nor any before it has shown.
 */
export function onDevicePresence(deviceId: string, told: (state: OnlineState) => void) {
  const page = usePage()
  const mqtt = MqttModule.getInstance()
  let topics: string[] = []

  page.on(
    bus,
    'receiveMqttDeviceOnlineOrOfflineEmit',
    (presence: { deviceId: string; method: OnlineState }) => {
      if (!globalData.lanEnv && presence.deviceId === deviceId) told(presence.method)
    },
  )
  page.ending(() => topics.forEach(topic => mqtt.unsubscribeMqttOne(topic)))

  return {
    listen() {
      const detail = deviceRecord(deviceId)?.deviceDetail
      if (topics.length || !detail || globalData.lanEnv || page.isGone) return
      topics = presenceTopics(detail)
      topics.forEach(topic => mqtt.subscribeMqttOne(topic))
    },
  }
}
