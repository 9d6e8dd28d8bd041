import { logError } from '@platform/log'
import { fetchMqttSubscriptions } from '../api/mqtt'
import { globalData } from '../config/environment'
import { mainStore } from '../store/main'
import type { SpaceDeviceItem } from '../store/types'
import { dispatchMessage, type MqttMessage } from './mqtt-messages'
import { familyTopics } from './mqtt-topics'
import { publicPlugin, type PluginReply } from './plugins'

const states = { none: 0, initialised: 1, connected: 2, disconnected: 3, failed: 4 } as const

type Answer = Pick<PluginReply, 'success' | 'code' | 'msg'> & { state: number }

const maxConnectCount = 10
const connectTimerInterval = 5000
/** An answer that takes longer has been lost; nothing may wait for it for ever. */
const answerLimit = 60000
const subscribeRounds = 3

const isConnection = ({ success, data }: PluginReply) => success && (data ?? 0) === 0

/**
 * The application's connection to the cloud's broker. It is wanted or not, and one loop brings it there. The
 * topics of the family on screen are replaced as a whole; those of a page stay until the page drops them.
 */
export class MqttModule {
  private static shared?: MqttModule

  /** The application's own connection; a page that needs a separate one constructs it. */
  static getInstance() {
    return (MqttModule.shared ??= new MqttModule())
  }

  mqttClientState: number = states.none
  mqttOption = {
    clientId: '',
    host: '',
    port: '' as string | number,
    name: '',
    password: '',
    keepAlive: 60,
    reConnectTime: 1,
    cleanSession: true,
    autoConnect: false,
  }

  private isWanted = false
  private isMoving = false
  private connectCount = 0
  private attempt = 0
  private waiting: ((answer: Answer) => void)[] = []
  private endPause = () => {}
  private familyTopics: string[] = []
  private pageTopics = new Set<string>()
  private turns = new Map<string, Promise<unknown>>()

  /** Connects where necessary and hears the family of these devices from now on, in place of the one before. */
  connectAndSubscribeMqtt(deviceList: SpaceDeviceItem[] = [], answer: (answer: Answer) => void = () => {}) {
    const former = this.familyTopics
    this.createMqttTopic(deviceList)
    if (this.mqttClientState === states.connected) {
      former.filter(topic => !this.isHeard(topic)).forEach(topic => this.unsubscribe(topic))
      this.familyTopics.forEach(topic => this.subscribe(topic))
    }
    this.connect(answer)
  }

  /** Hears one more topic until the page drops it, over every reconnection and change of family. */
  subscribeMqttOne(topic: string) {
    this.pageTopics.add(topic)
    this.subscribePageTopic(topic, 1)
  }

  unsubscribeMqttOne(topic: string) {
    this.pageTopics.delete(topic)
    this.inTurn(topic, async () => {
      const known = await this.getMqttTopicList()
      if (this.isHeard(topic) || known?.includes(topic) === false) return
      await this.ask('mqttunsubscribe', { topic })
    })
  }

  /** Ends the connection and forgets its topics, for a user who logs out. */
  disconnectMqtt() {
    this.isWanted = false
    this.familyTopics = []
    this.pageTopics.clear()
    this.endPause()
    void this.move()
  }

  /** Tries again after the cloud was out of reach, if there was a connection to lose. */
  resume() {
    this.connectCount = 0
    if (this.isWanted) void this.move()
  }

  receiveMqtt() {
    this.zanvoSmartPublicAction('mqttmessage', {}, ({ success, data }) => {
      if (success) dispatchMessage(data as MqttMessage)
    })
  }

  private connect(answer: (answer: Answer) => void) {
    if (!publicPlugin()) return
    this.isWanted = true
    this.waiting.push(answer)
    void this.move()
  }

  /** The one loop: goes on until the connection is as it is wanted, or has failed too often. */
  private async move() {
    if (this.isMoving) return
    this.isMoving = true
    let failure = 'mqtt连接失败'
    while (this.isWanted ? !this.isUpToDate() : this.mqttClientState !== states.disconnected) {
      if (!this.isWanted) {
        await this.close()
        continue
      }
      // Somebody who waits for the connection gets one attempt more than a lost connection.
      if (this.connectCount >= maxConnectCount + Math.min(this.waiting.length, 1)) {
        failure = 'mqtt连接次数超过最大连接次数，停止连接'
        if (this.waiting.length) this.connectCount = 0
        break
      }
      await this.tryToConnect()
    }
    this.isMoving = false
    const isConnected = this.mqttClientState === states.connected
    const answer = isConnected
      ? { success: true, code: 200, msg: 'mqtt连接成功', state: this.mqttClientState }
      : { success: false, code: 500, msg: failure, state: this.mqttClientState }
    if (this.isWanted && !isConnected) logError(failure)
    this.waiting.splice(0).forEach(tell => tell(answer))
  }

  private async tryToConnect() {
    if (this.mqttClientState === states.connected || this.mqttClientState === states.failed)
      await this.close()
    if ((await this.initMqttClient()) && (await this.connectMqtt())) {
      this.connectCount = 0
      this.receiveMqtt()
      new Set([...this.familyTopics, ...this.pageTopics]).forEach(topic => this.subscribe(topic))
      return
    }
    this.connectCount++
    await new Promise<void>(resolve => {
      this.endPause = resolve
      setTimeout(resolve, connectTimerInterval)
    })
  }

  /** Connected, and as the user and with the token of now. */
  private isUpToDate() {
    const { name, password } = this.mqttOption
    const now = this.credentials()
    return this.mqttClientState === states.connected && name === now.name && password === now.password
  }

  private credentials() {
    const { userInfo, authorization } = mainStore()
    return { name: userInfo.username ?? '', password: authorization.split(' ')[1] ?? '' }
  }

  private initMqttOption() {
    const { name, password } = this.credentials()
    const { tcpHost: host, tcpPort: port } = globalData
    const clientId = `${name}_${password}_${Math.floor(Date.now() / 1000)}`
    Object.assign(this.mqttOption, { clientId, host, port, name, password })
  }

  private async initMqttClient() {
    this.initMqttOption()
    const { success, msg } = await this.ask('mqttinit', { ...this.mqttOption })
    this.mqttClientState = success ? states.initialised : states.none
    if (!success) logError(msg || 'mqtt初始化失败')
    return success
  }

  private async connectMqtt() {
    const attempt = ++this.attempt
    const { msg } = await this.ask('mqttconnect', {}, reply => {
      if (attempt === this.attempt) this.receiveMqttConnect(reply)
    })
    if (this.mqttClientState === states.connected) return true
    logError(msg || 'mqtt连接失败')
    await this.close()
    return false
  }

  /** The plugin answers a connect once, and again whenever the connection is lost. */
  private receiveMqttConnect(reply: PluginReply) {
    this.mqttClientState = isConnection(reply) ? states.connected : states.failed
    if (this.mqttClientState === states.failed) void this.move()
  }

  private async close() {
    this.attempt++
    const { success, msg } = await this.ask('mqttdisconnect')
    if (!success) logError(msg || 'mqtt断开连接失败')
    this.mqttClientState = states.disconnected
  }

  private createMqttTopic(deviceList: SpaceDeviceItem[]) {
    const { userInfo, curFamilyData, allFamilyData } = mainStore()
    this.familyTopics = familyTopics(deviceList, {
      userId: userInfo.userId,
      spaceId: curFamilyData.spaceId,
      families: allFamilyData,
    })
  }

  private isHeard(topic: string) {
    return this.pageTopics.has(topic) || this.familyTopics.includes(topic)
  }

  private subscribe(topic: string) {
    this.inTurn(topic, async () => this.isHeard(topic) && this.ask('mqttsubscribe', { topic }))
  }

  private unsubscribe(topic: string) {
    this.inTurn(topic, async () => !this.isHeard(topic) && this.ask('mqttunsubscribe', { topic }))
  }

  private subscribePageTopic(topic: string, round: number) {
    this.inTurn(topic, async () => {
      if (!this.pageTopics.has(topic)) return
      const known = await this.getMqttTopicList()
      if (known?.includes(topic)) return
      const { success } = await this.ask('mqttsubscribe', { topic })
      if (success || !known || round === subscribeRounds) return
      this.connect(answer => answer.success && this.subscribePageTopic(topic, round + 1))
    })
  }

  /** The topics that the broker has for this client; nothing when it can't be asked. */
  private async getMqttTopicList() {
    const { success, data } = await fetchMqttSubscriptions({ clientId: this.mqttOption.clientId })
    return success && Array.isArray(data) ? data.map(({ topic }) => topic) : undefined
  }

  /** What concerns one topic happens in the order in which it was asked for. */
  private inTurn(topic: string, work: () => Promise<unknown>) {
    const turn = (this.turns.get(topic) ?? Promise.resolve()).then(work).catch(logError)
    this.turns.set(topic, turn)
    void turn.then(() => this.turns.get(topic) === turn && this.turns.delete(topic))
  }

  /** One request to the plugin and its first answer; `hear` gets every answer. */
  private ask(
    method: string,
    fields: object = {},
    hear?: (reply: PluginReply) => void,
  ): Promise<PluginReply> {
    return new Promise(resolve => {
      const timer = setTimeout(
        () => resolve({ success: false, code: 500, msg: '', data: undefined }),
        answerLimit,
      )
      this.zanvoSmartPublicAction(method, fields, reply => {
        hear?.(reply)
        clearTimeout(timer)
        resolve(reply)
      })
    })
  }

  private zanvoSmartPublicAction(method: string, fields: object, answer: (reply: PluginReply) => void) {
    try {
      publicPlugin()?.action({ method, ...fields }, answer)
    } catch (error) {
      answer({ success: false, code: 500, msg: '获取mqtt连接失败', data: error })
    }
  }
}
