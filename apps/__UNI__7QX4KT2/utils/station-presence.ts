import { MqttModule } from './mqtt/mqtt_module'

const topic = (deviceId: string, state: 'online' | 'offline') =>
  `/smart-home-event/app/${deviceId}/ezviz/${state}`

/** Hears from now on when the camera of a door station wakes up and falls asleep. */
export function hearStation(deviceId: string) {
  MqttModule.getInstance().subscribeMqttOne(topic(deviceId, 'online'))
  MqttModule.getInstance().subscribeMqttOne(topic(deviceId, 'offline'))
}

/** Whether a message tells that this very station has woken up. */
export const hasWokenUp = (
  deviceId: string,
  { payload, top }: { payload?: { method?: string }; top: string },
) => payload?.method === 'ezvizOnline' && top === topic(deviceId, 'online')
