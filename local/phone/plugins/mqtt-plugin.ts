import type { MqttClient } from 'mqtt'

interface Reply {
  success: boolean
  code: number
  msg: string
  /** For a connect: 0 = connected. */
  data?: unknown
}
type Answer = (reply: Reply) => void

interface Options {
  clientId: string
  name: string
  password: string
  keepAlive: number
  cleanSession: boolean
}

const succeeded = (data?: unknown): Reply => ({ success: true, code: 200, msg: '', data })
const failed = (msg: string, data?: unknown): Reply => ({ success: false, code: 500, msg, data })

/** The plugin "zanvo-smart-public": one MQTT connection, driven by requests. The broker is the local one. */
export function mqttPlugin() {
  let options: Options | undefined
  let client: MqttClient | undefined
  let receive: Answer | undefined

  async function connect(answer: Answer) {
    if (!options) return answer(failed('not initialised', 1))
    const { default: mqtt } = await import('mqtt')
    client?.end(true)
    const { clientId, name, password, keepAlive, cleanSession } = options
    const opened = mqtt.connect(`${location.origin.replace('http', 'ws')}/mqtt`, {
      clientId,
      username: name,
      password,
      keepalive: keepAlive,
      clean: cleanSession,
      reconnectPeriod: 0,
      connectTimeout: 5000,
    })
    client = opened
    let problem = 'the broker does not answer'
    opened.on('connect', () => answer(succeeded(0)))
    opened.on('error', error => (problem = error.message))
    // Also when an open connection is lost; not when the application itself ended it.
    opened.on('close', () => {
      if (client !== opened) return
      client = undefined
      answer(failed(problem, 1))
    })
    opened.on('message', (top, payload, { qos, messageId, retain }) =>
      receive?.(succeeded({ payload: payload.toString(), top, qos, id: messageId ?? 0, retain })),
    )
  }

  const methods: Record<string, (request: any, answer: Answer) => void> = {
    mqttinit(request, answer) {
      options = request
      answer(succeeded())
    },
    mqttconnect: (_, answer) => void connect(answer),
    mqttreconnect: (_, answer) => void connect(answer),
    mqttmessage: (_, answer) => (receive = answer),
    mqttdisconnect(_, answer) {
      const ended = client
      client = undefined
      ended?.end()
      answer(succeeded())
    },
    mqttsubscribe({ topic, qos = 0 }, answer) {
      if (!client?.connected) return answer(failed('not connected'))
      client.subscribe(topic, { qos }, error => answer(error ? failed(error.message) : succeeded()))
    },
    mqttunsubscribe({ topic }, answer) {
      if (!client?.connected) return answer(failed('not connected'))
      client.unsubscribe(topic, {}, error => answer(error ? failed(error.message) : succeeded()))
    },
  }

  return {
    action(request: { method: string }, answer: Answer = () => {}) {
      const method = methods[request.method]
      if (method) method(request, answer)
      else answer(failed(`There is no method ${request.method}`))
    },
  }
}
