/*
 * Drives MqttModule against a fake phone and a fake cloud, on a clock that the tests move
 * themselves. The phone's plugin records each request and keeps a set of subscribed topics, and
 * the cloud answers from that same set unless a test overrides it. A test asks something of the
 * module, lets pending promises settle, then looks at the recorded requests, the topics left or
 * the answers the caller got.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { bus } from '@platform/bus'
import { host } from '@platform/host'
import { fetchMqttSubscriptions } from '@home/api/mqtt'
import { accessStore } from '@home/store/access'
import { mainStore } from '@home/store/main'
import type { SpaceDeviceItem } from '@home/store/types'
import { MqttModule } from './mqtt_module'
import type { PluginReply } from '../plugins'

vi.mock('@home/api/mqtt')

type Answer = (reply: PluginReply) => void
const reply = (success: boolean, data?: unknown): PluginReply => ({ success, code: 0, msg: '', data })

/** The phone's client: what it was asked, the broker's subscriptions, and what goes wrong. */
let phone: {
  sent: { method: string; topic?: string; password?: string }[]
  topics: Set<string>
  /**
   * Methods named here are answered with a failure and change nothing in the topics.
   */
  refused: Set<string>
  connection?: Answer
}
let mqtt: MqttModule

const count = (method: string) => phone.sent.filter(request => request.method === method).length
/**
 * Runs the promises that are ready without moving the clock, so a pause of 5 s between attempts
 * doesn't end here.
 */
const settle = () => vi.advanceTimersByTimeAsync(0)
const device = (deviceId: string) => ({ deviceId, deviceType: '2' }) as SpaceDeviceItem
const presence = (deviceId: string) => `/smart-home-event/app/${deviceId}/online`

/**
 * Returns the spy without waiting for success, so a test can also look at a caller who has no
 * answer yet.
 */
async function connect(...devices: string[]) {
  const answer = vi.fn()
  mqtt.connectAndSubscribeMqtt(devices.map(device), answer)
  await settle()
  return answer
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'error').mockReturnValue()
  setActivePinia(createPinia())
  mainStore().updateAuthorization('first')
  mainStore().userInfo = { userId: 'u', username: 'lin' }
  accessStore().isUserKnown = true
  phone = { sent: [], topics: new Set(), refused: new Set() }
  // Reads the topics at the moment of the question, so the cloud knows of subscriptions made after
  // this setup.
  vi.mocked(fetchMqttSubscriptions).mockImplementation(async () => ({
    success: true,
    errMsg: '',
    data: [...phone.topics].map(topic => ({ topic })),
  }))
  vi.spyOn(host, 'plugin').mockReturnValue({
    action(request: (typeof phone.sent)[number], answer: Answer) {
      phone.sent.push(request)
      const { method, topic = '' } = request
      // This request is recorded but gets no answer, so no message ever reaches the module.
      if (method === 'mqttmessage') return
      if (phone.refused.has(method)) return answer(reply(false))
      // Kept so that a test can call it again later, which is how the phone reports a lost
      // connection.
      if (method === 'mqttconnect') phone.connection = answer
      if (method === 'mqttdisconnect') phone.topics.clear()
      if (method === 'mqttsubscribe') phone.topics.add(topic)
      if (method === 'mqttunsubscribe') phone.topics.delete(topic)
      answer(reply(true, null))
    },
  })
  mqtt = new MqttModule()
})

// The first attempt comes at once and a pause follows each one, so the caller is told only after
// the eleventh pause, 55 s in.
test('a broker that refuses sees one attempt every 5 s, 11 in all, and as many for the next caller', async () => {
  phone.refused.add('mqttconnect')
  for (const round of [1, 2]) {
    const answer = await connect()
    for (let attempt = 1; attempt <= 11; attempt++) {
      // The second round starts at 12 and ends at 22, which shows that the count of attempts
      // begins anew for a new caller.
      expect(count('mqttconnect')).toBe((round - 1) * 11 + attempt)
      expect(answer).not.toHaveBeenCalled()
      await vi.advanceTimersByTimeAsync(5000)
    }
    expect(answer.mock.calls).toEqual([
      [expect.objectContaining({ success: false, msg: 'mqtt连接次数超过最大连接次数，停止连接' })],
    ])
    // A quiet minute proves that nothing goes on trying after the answer.
    await vi.advanceTimersByTimeAsync(60000)
    expect(count('mqttconnect')).toBe(round * 11)
  }
})

test('the application shares one instance; a page may have its own, with its own connection', async () => {
  await connect()
  expect([mqtt.mqttClientState, new MqttModule().mqttClientState]).toEqual([2, 0])
  expect(MqttModule.getInstance()).toBe(MqttModule.getInstance())
})

// Both the topic of the family and that of the page have to return, though nobody asks for them
// again.
test('a lost connection comes back once, with the token of now and every topic', async () => {
  const answer = await connect('a')
  expect(answer.mock.calls).toEqual([[expect.objectContaining({ success: true, msg: 'mqtt连接成功' })]])
  mqtt.subscribeMqttOne('/page')
  await settle()

  mainStore().updateAuthorization('second')
  accessStore().isUserKnown = true
  // Emptied by hand because the fake phone does this only on a disconnect; what is there
  // afterwards was subscribed anew.
  phone.topics.clear()
  phone.connection!(reply(false, 1))
  // The same loss told twice may lead to only one reconnection, hence two inits in all below.
  phone.connection!(reply(false, 1))
  await vi.advanceTimersByTimeAsync(60000)

  expect(phone.sent.filter(({ method }) => method === 'mqttinit').map(({ password }) => password)).toEqual([
    'first',
    'second',
  ])
  expect([...phone.topics]).toEqual(expect.arrayContaining([presence('a'), '/page']))
})

test('a new family replaces the topics of the one before, not those of a page', async () => {
  await connect('a')
  mqtt.subscribeMqttOne('/page')
  await connect('b')
  expect(phone.topics.has('/page')).toBe(true)
  expect(phone.topics.has(presence('b'))).toBe(true)
  expect(phone.topics.has(presence('a'))).toBe(false)
  // The change of family runs over the connection that is already there.
  expect(count('mqttconnect')).toBe(1)

  mqtt.unsubscribeMqttOne('/page')
  await settle()
  expect(phone.topics.has('/page')).toBe(false)
})

test('who loses a family hears its doorbell no longer; a new family is asked for its devices once it is heard', async () => {
  const store = mainStore()
  const doorbell = (spaceId: string) => `/smart-home-device/${spaceId}/device/doordell/call`
  const asked = vi.fn()
  const stop = bus.on('receiveMqttConnectEmit', asked)
  store.getAllFamilyData([1, 2].map(id => ({ spaceId: `${id}`, spaceName: '' })))
  store.setCurFamilyData({ spaceId: '1' })
  await connect()
  // Family 2 goes while family 1 stays current. Its list topic was heard before, so no gap is told
  // and the count stays at the one from connecting.
  store.getAllFamilyData([{ spaceId: '1', spaceName: '' }])
  void mqtt.updateFamilies()
  await settle()
  expect(['1', '2'].map(spaceId => phone.topics.has(doorbell(spaceId)))).toEqual([true, false])
  expect(asked).toHaveBeenCalledTimes(1)

  store.setCurFamilyData({ spaceId: '3' })
  // Checked at the moment of the event: whoever fetches the devices then can't miss a change that
  // follows, because the list topic is already subscribed.
  asked.mockImplementation(() => expect(phone.topics).toContain('/smart-home-device/3/device/list/change'))
  await connect()
  // Other devices in the same family bring no new list topic, so the count stays at 2.
  await connect('a')
  expect(asked).toHaveBeenCalledTimes(2)
  stop()
})

test('while it connects, the newest family wins and everybody is answered', async () => {
  // With the init refused, both callers arrive before there is a connection; the attempt after 5 s
  // serves them together.
  phone.refused.add('mqttinit')
  const answers = [await connect('a'), await connect('b')]
  phone.refused.clear()
  await vi.advanceTimersByTimeAsync(5000)
  answers.forEach(answer => expect(answer).toHaveBeenCalledTimes(1))
  expect(phone.topics.has(presence('b'))).toBe(true)
  expect(phone.topics.has(presence('a'))).toBe(false)
})

test('the slow end of one page can not silence the next page of the same device', async () => {
  await connect()
  mqtt.subscribeMqttOne('/device')
  await settle()
  let answerCheck = () => {}
  const known = { success: true, errMsg: '', data: [{ topic: '/device' }] }
  // Holds back only the next answer, the one that the unsubscribing waits for.
  vi.mocked(fetchMqttSubscriptions).mockImplementationOnce(
    () => new Promise(resolve => (answerCheck = () => resolve(known))),
  )
  mqtt.unsubscribeMqttOne('/device')
  await settle()
  // This waits its turn behind the pending check. When that check ends, the module finds the topic
  // wanted again and sends no unsubscribe.
  mqtt.subscribeMqttOne('/device')
  await settle()
  answerCheck()
  await settle()
  expect(phone.topics.has('/device')).toBe(true)
})

test('a refused topic is tried three times and again after a reconnection', async () => {
  await connect()
  phone.refused.add('mqttsubscribe')
  // Connecting has already subscribed the topics of the family, so only the difference counts.
  const before = count('mqttsubscribe')
  mqtt.subscribeMqttOne('/device')
  await vi.advanceTimersByTimeAsync(60000)
  expect(count('mqttsubscribe') - before).toBe(3)

  phone.refused.clear()
  // A reconnection subscribes every page topic again, whatever rounds were used up before.
  phone.connection!(reply(false, 1))
  await settle()
  expect(phone.topics.has('/device')).toBe(true)
})

test('without an answer from the cloud a topic is subscribed all the same', async () => {
  // A failed question leaves the module without a list to compare with, so it can't skip the
  // subscription as already known.
  vi.mocked(fetchMqttSubscriptions).mockResolvedValue({ success: false, errMsg: '中断', data: [] })
  mqtt.subscribeMqttOne('/device')
  await settle()
  expect(phone.topics.has('/device')).toBe(true)
})

test('logging out ends the connection, and the attempts to get one', async () => {
  await connect('a')
  mqtt.disconnectMqtt()
  await settle()
  expect(phone.sent.at(-1)!.method).toBe('mqttdisconnect')

  phone.refused.add('mqttconnect')
  await connect('a')
  mqtt.disconnectMqtt()
  // Counted right after the logout, while the pause of a failed attempt is still running.
  const attempts = count('mqttconnect')
  await vi.advanceTimersByTimeAsync(60000)
  expect(count('mqttconnect')).toBe(attempts)
})
