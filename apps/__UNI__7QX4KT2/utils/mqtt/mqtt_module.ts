import { bus } from '@platform/bus'
import { logError } from '@platform/log'
import { fetchMqttSubscriptions } from '@home/api/mqtt'
import { mainStore } from '@home/store/main'
import type { SpaceDeviceItem } from '@home/store/types'
import { MqttConnection, type ConnectionAnswer } from './mqtt-connection'
import { dispatchMessage, type MqttMessage } from './mqtt-messages'
import { familyTopics, isListChange } from './mqtt-topics'

/** A topic that the broker keeps refusing rests after so many tries until the next reconnection. */
const subscribeRounds = 3

/**
 * What the application hears of its devices from the cloud. The topics of the family on screen are replaced as a
 * whole; those of a page stay until the page drops them.
 */
export class MqttModule {
  private static shared?: MqttModule

  /** The application's own instance; a page that needs a separate one constructs it. */
  static getInstance() {
    return (MqttModule.shared ??= new MqttModule())
  }

  private connection = new MqttConnection(async () => {
    this.receiveMqtt()
    this.createMqttTopic()
    const topics = new Set([...this.familyTopics, ...this.pageTopics])
    await Promise.all([...topics].map(topic => this.subscribe(topic)))
    this.tellGap()
  })
  /** Those of the family on screen, if there is one. */
  private deviceList?: SpaceDeviceItem[]
  private familyTopics = new Set<string>()
  private pageTopics = new Set<string>()
  private turns = new Map<string, Promise<unknown>>()

  /** 0 not initialised, 1 initialised, 2 connected, 3 disconnected, 4 failed. */
  get mqttClientState() {
    return this.connection.state
  }

  /** Connects where necessary, and hears the family with these devices in place of the one before. */
  connectAndSubscribeMqtt(
    deviceList: SpaceDeviceItem[] = [],
    answer: (answer: ConnectionAnswer) => void = () => {},
  ) {
    this.deviceList = deviceList
    void this.updateFamilies()
    this.connection.open(answer)
  }

  /** For a change of the user's families: those of others are heard no longer. */
  async updateFamilies() {
    const former = this.familyTopics
    this.createMqttTopic()
    if (!this.connection.isConnected) return
    former.forEach(topic => this.isHeard(topic) || this.unsubscribe(topic))
    const topics = [...this.familyTopics]
    await Promise.all(topics.map(topic => this.subscribe(topic)))
    if (topics.some(topic => isListChange(topic) && !former.has(topic))) this.tellGap()
  }

  /** What happened until now was not heard: whoever shows it asks again. */
  private tellGap() {
    bus.emit('receiveMqttConnectEmit')
  }

  /**
   * Hears one more topic until the page drops it, over every reconnection and change of family. True: what was said
   * there until now was not heard.
   */
  subscribeMqttOne(topic: string) {
    this.pageTopics.add(topic)
    return this.subscribePageTopic(topic, 1)
  }

  unsubscribeMqttOne(topic: string) {
    this.pageTopics.delete(topic)
    this.inTurn(topic, async () => {
      if (this.isHeard(topic)) return
      const known = await this.getMqttTopicList()
      if (this.isHeard(topic) || (known && !known.includes(topic))) return
      await this.connection.ask('mqttunsubscribe', { topic })
    })
  }

  /** For a user who logs out: nothing is heard any more. */
  disconnectMqtt() {
    this.deviceList = undefined
    this.createMqttTopic()
    this.pageTopics.clear()
    this.connection.close()
  }

  /** For the moment when the cloud is within reach again. */
  resume() {
    this.connection.resume()
    // The broker only refuses an expired token; a question to the cloud renews it.
    void this.getMqttTopicList()
  }

  receiveMqtt() {
    void this.connection.ask('mqttmessage', {}, ({ success, data }) => {
      if (success) dispatchMessage(data as MqttMessage)
    })
  }

  /** The user and the families may have become known since the last time. */
  private createMqttTopic() {
    const { userInfo, curFamilyData, allFamilyData: families } = mainStore()
    const household = { userId: userInfo.userId, spaceId: curFamilyData.spaceId, families }
    this.familyTopics = new Set(this.deviceList && familyTopics(this.deviceList, household))
  }

  private isHeard(topic: string) {
    return this.pageTopics.has(topic) || this.familyTopics.has(topic)
  }

  private subscribe(topic: string) {
    return this.inTurn(
      topic,
      async () => this.isHeard(topic) && this.connection.ask('mqttsubscribe', { topic }),
    )
  }

  private unsubscribe(topic: string) {
    this.inTurn(topic, async () => !this.isHeard(topic) && this.connection.ask('mqttunsubscribe', { topic }))
  }

  private subscribePageTopic(topic: string, round: number) {
    return this.inTurn(topic, async () => {
      if (!this.pageTopics.has(topic) || this.familyTopics.has(topic)) return false
      const known = await this.getMqttTopicList()
      if (known?.includes(topic)) return false
      const { success } = await this.connection.ask('mqttsubscribe', { topic })
      if (!success && known && round < subscribeRounds)
        this.connection.open(answer => answer.success && this.subscribePageTopic(topic, round + 1))
      return success
    })
  }

  /** The topics that the broker has for this client; nothing when it can't be asked. */
  private async getMqttTopicList() {
    const { clientId } = this.connection.mqttOption
    const { success, data } = await fetchMqttSubscriptions({ clientId })
    return success && Array.isArray(data) ? data.map(({ topic }) => topic) : undefined
  }

  /** What concerns one topic happens in the order in which it was asked for. */
  private inTurn<Result>(topic: string, work: () => Promise<Result>) {
    const turn = (this.turns.get(topic) ?? Promise.resolve()).then(work).catch(logError)
    this.turns.set(topic, turn)
    void turn.then(() => this.turns.get(topic) === turn && this.turns.delete(topic))
    return turn
  }
}
