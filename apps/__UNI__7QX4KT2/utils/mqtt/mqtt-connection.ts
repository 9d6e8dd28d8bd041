import { logError } from '@platform/log'
import { globalData } from '@home/config/environment'
import { mainStore } from '@home/store/main'
import { publicPlugin, type PluginReply } from '../plugins'

const states = { none: 0, initialised: 1, connected: 2, disconnected: 3, failed: 4 } as const

export type ConnectionAnswer = Pick<PluginReply, 'success' | 'code' | 'msg'> & { state: number }

const maxConnectCount = 10
const connectTimerInterval = 5000
/** An answer that takes longer has been lost; nothing may wait for it for ever. */
const answerLimit = 60000

const isConnection = ({ success, data }: PluginReply) => success && (data ?? 0) === 0

function credentials() {
  const { userInfo, authorization } = mainStore()
  return { name: userInfo.username ?? '', password: authorization.split(' ')[1] ?? '' }
}

/** The connection to the broker is wanted or not, and one loop brings it there. */
export class MqttConnection {
  state: number = states.none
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
  private waiting: ((answer: ConnectionAnswer) => void)[] = []
  private endPause = () => {}

  constructor(private connected: () => void) {}

  get isConnected() {
    return this.state === states.connected
  }

  /** Connects, if need be again, and tells how it ended. */
  open(answer: (answer: ConnectionAnswer) => void) {
    this.isWanted = true
    this.waiting.push(answer)
    void this.move()
  }

  close() {
    this.isWanted = false
    this.endPause()
    void this.move()
  }

  /** Tries anew with all its attempts, unless nobody has wanted a connection yet. */
  resume() {
    this.connectCount = 0
    if (this.isWanted) void this.move()
  }

  /** One request to the phone's client and its first answer; `hear` gets every answer. */
  ask(method: string, fields: object = {}, hear?: (reply: PluginReply) => void): Promise<PluginReply> {
    return new Promise(resolve => {
      const give = (reply: PluginReply) => {
        clearTimeout(timer)
        hear?.(reply)
        resolve(reply)
      }
      const timer = setTimeout(resolve, answerLimit, { success: false, code: 500, msg: '', data: undefined })
      try {
        publicPlugin()?.action({ method, ...fields }, give)
      } catch (error) {
        give({ success: false, code: 500, msg: '获取mqtt连接失败', data: error })
      }
    })
  }

  private async move() {
    if (this.isMoving || !publicPlugin()) return
    this.isMoving = true
    let failure = 'mqtt连接失败'
    while (this.isWanted ? !this.isUpToDate() : this.state !== states.disconnected) {
      if (!this.isWanted) await this.disconnectMqtt()
      else if (this.hasAttemptsLeft()) await this.tryToConnect()
      else {
        failure = this.waiting.length
          ? 'mqtt连接次数超过最大连接次数，停止连接'
          : '超过最大连接次数，停止重连'
        logError(failure)
        break
      }
    }
    this.isMoving = false
    this.tell(
      this.isConnected
        ? { success: true, code: 200, msg: 'mqtt连接成功', state: this.state }
        : { success: false, code: 500, msg: failure, state: this.state },
    )
  }

  /** Who waits for the connection gets one attempt more than a lost connection, and the next one all of them. */
  private hasAttemptsLeft() {
    return this.connectCount < maxConnectCount + (this.waiting.length ? 1 : 0)
  }

  private tell(answer: ConnectionAnswer) {
    const waiting = this.waiting.splice(0)
    if (waiting.length) this.connectCount = 0
    waiting.forEach(tell => tell(answer))
  }

  /** Connected, as the user and with the token of now. */
  private isUpToDate() {
    const { name, password } = credentials()
    return this.isConnected && this.mqttOption.name === name && this.mqttOption.password === password
  }

  private async tryToConnect() {
    if (this.isConnected || this.state === states.failed) await this.disconnectMqtt()
    // The broker wants the user's name.
    if ((await mainStore().isUserKnown()) && (await this.initMqttClient()) && (await this.connectMqtt())) {
      this.connectCount = 0
      this.connected()
      return
    }
    this.connectCount++
    await new Promise<void>(resolve => {
      this.endPause = resolve
      setTimeout(resolve, connectTimerInterval)
    })
  }

  private initMqttOption() {
    const { name, password } = credentials()
    const { tcpHost: host, tcpPort: port } = globalData
    const clientId = `${name}_${password}_${Math.floor(Date.now() / 1000)}`
    Object.assign(this.mqttOption, { clientId, host, port, name, password })
  }

  private async initMqttClient() {
    this.initMqttOption()
    const { success, msg } = await this.ask('mqttinit', this.mqttOption)
    this.state = success ? states.initialised : states.none
    if (!success) logError(msg || 'mqtt初始化失败')
    return success
  }

  private async connectMqtt() {
    const attempt = ++this.attempt
    const { msg } = await this.ask('mqttconnect', {}, reply => {
      if (attempt === this.attempt) this.receiveMqttConnect(reply)
    })
    if (this.isConnected) return true
    logError(msg || 'mqtt连接失败')
    await this.disconnectMqtt()
    return false
  }

  /** The client answers a connect once, and again whenever the connection is lost. */
  private receiveMqttConnect(reply: PluginReply) {
    this.state = isConnection(reply) ? states.connected : states.failed
    if (!this.isConnected) void this.move()
  }

  private async disconnectMqtt() {
    this.attempt++
    const { success, msg } = await this.ask('mqttdisconnect')
    if (!success) logError(msg || 'mqtt断开连接失败')
    this.state = states.disconnected
  }
}
