import type { MqttClient } from 'mqtt'
import { defineStore } from 'pinia'
import { bus } from '@platform/bus'
import { copy, tryParseJson } from '@platform/json'
import { logError } from '@platform/log'
import { setting } from '@platform/settings'
import { globalData } from '../config/environment'
import { dispatchMessage } from '../utils/mqtt/mqtt-messages'
import { mainStore } from './main'
import type { SpaceDeviceItem } from './types'

const reconnectPeriod = 1000

/** Presence and reports of every gateway with its devices, and of every device with a connection of its own. */
function buildStoreTopicList(
  devices: SpaceDeviceItem[],
  userId = '',
  extraTopic = '',
  familyId = '',
): string[] {
  const ofType = (type: string) => devices.filter(({ deviceType }) => String(deviceType) === type)
  const presence = (id: string) => ['online', 'offline'].map(state => `/smart-home-event/app/${id}/${state}`)
  return [
    `/smart-home-space/${userId}/unshare/space`,
    `/smart-home-space/${userId}/transfer/space`,
    `/smart-home-device/${familyId}/device/list/change`,
    ...ofType('0').flatMap(({ productId, deviceId }) => [
      ...presence(deviceId),
      ...presence(`${deviceId}/child/+`),
      `/${productId}/${deviceId}/child/+/properties/report`,
    ]),
    ...(extraTopic ? [extraTopic] : []),
    ...ofType('2').flatMap(({ productId, deviceId }) => [
      ...presence(deviceId),
      `/${productId}/${deviceId}/properties/report`,
    ]),
  ]
}

function receive(topic: string, payload: { toString(): string }) {
  if (topic.startsWith('$SYS/brokers/')) {
    bus.emit('sendMqttTopicOnline', topic)
    bus.emit('MQTT-MAIN-ONLINE', topic)
    return
  }
  const text = String(payload)
  const data = tryParseJson(text)
  if (data === undefined) return
  const { userId } = mainStore().userInfo
  const isOfFamilies = ['unshare', 'transfer'].some(
    change => topic === `/smart-home-space/${userId}/${change}/space`,
  )
  if (isOfFamilies) dispatchMessage({ top: topic, payload: text })
  else bus.emit('sendMqttTopicMsg', { option: topic, data })
}

/** Beside the state, so that nothing ever stores the client or its password. */
let client: MqttClient | undefined
let restart: ReturnType<typeof setTimeout> | undefined
let attempt = 0

/** Ends the connection, or the attempt at one, without a word. */
function endClient() {
  attempt++
  clearTimeout(restart)
  client?.removeAllListeners()
  client?.on('error', () => {})
  client?.end(true)
  client = undefined
}

/**
 * A second connection to the broker, over WebSocket, for the development environments: it hands every message of a
 * device to the pages as it came.
 */
export const mqttStore = defineStore('mqttStore', {
  state: () => ({
    topic: [] as string[],
    deviceData: [] as SpaceDeviceItem[],
    /** The last topic that couldn't be subscribed by itself; every new list has it. */
    errTopic: '',
  }),
  actions: {
    setDevices(devices: SpaceDeviceItem[]) {
      const { userInfo, curFamilyData } = mainStore()
      this.deviceData = copy(devices)
      this.topic = buildStoreTopicList(devices, userInfo.userId, this.errTopic, curFamilyData.spaceId)
    },
    async setConnect(devices: SpaceDeviceItem[]) {
      endClient()
      this.setDevices(devices)
      if (globalData.g_env === 'stable') return
      const present = attempt
      const { default: mqtt } = await import('mqtt')
      if (present !== attempt) return
      try {
        client = mqtt.connect(`ws://${globalData.mqttUrl}`, {
          clientId: `${mainStore().userInfo.username}_${crypto.randomUUID()}`,
          username: setting('HOME_DEVELOP_BROKER_USER'),
          password: setting('HOME_DEVELOP_BROKER_PASSWORD'),
          connectTimeout: 5000,
          clean: true,
          keepalive: 5,
          // The store starts over by itself, with a new client.
          reconnectPeriod: 0,
        })
      } catch (error) {
        return logError(error)
      }
      client.on('connect', () => {
        client?.subscribe([...this.topic])
        bus.emit('sendMqttTopicLink', '连接成功')
      })
      client.on('message', receive)
      client.on('error', error => this.startOver('sendMqttTopicError', error))
      client.on('close', () => this.startOver('sendMqttTopicEnd'))
    },
    /** Tells the pages what has ended the connection, and makes a new one after a pause. */
    startOver(event: string, reason?: unknown) {
      endClient()
      bus.emit(event, reason)
      restart = setTimeout(() => {
        bus.emit('sendMqttTopicReconnect')
        void this.resetMqtt()
      }, reconnectPeriod)
    },
    resetMqtt() {
      return this.setConnect(this.deviceData)
    },
    /** Hears other devices over the same connection. */
    async reSetConnect(devices: SpaceDeviceItem[]) {
      const old = this.topic
      this.setDevices(devices)
      try {
        await client?.unsubscribeAsync([...old])
        await client?.subscribeAsync([...this.topic])
      } catch {
        await this.resetMqtt()
      }
    },
    async pushConnect(topic: string) {
      this.topic.push(topic)
      try {
        await client?.subscribeAsync(topic)
      } catch {
        this.errTopic = topic
        await this.resetMqtt()
      }
    },
    async removeConnect(topic: string) {
      try {
        await client?.unsubscribeAsync(topic)
        this.topic = this.topic.filter(other => other !== topic)
      } catch {
        await this.resetMqtt()
      }
    },
    setInitMqttStore() {
      endClient()
      this.topic = []
      this.deviceData = []
    },
  },
})
