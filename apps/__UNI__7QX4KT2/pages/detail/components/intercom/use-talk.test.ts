// @vitest-environment happy-dom
import { bus } from '@platform/bus'
import { open, setForeground, setPageTable, start, topPage } from '@platform/navigation'
import PageFrame from '@platform/ui/page-frame.vue'
import { mount } from '@vue/test-utils'
import { createPinia, setActivePinia } from 'pinia'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent } from 'vue'
import { controlDevice } from '@home/api/device'
import * as cloud from '@home/api/intercom'
import { TalkView } from '../../../../../../local/phone/plugins/talk-view'
import { useTalk } from './use-talk'

// Vitest hoists these calls above the imports, so `useTalk` gets the mocked functions as well.
vi.mock('@home/api/device')
vi.mock('@home/api/intercom')

/**
 * Set anew by the setup of each mounted page, so both belong to the page mounted last.
 */
let view: TalkView
let talk: ReturnType<typeof useTalk>
let frame: ReturnType<typeof mount>
const done = (data?: any) => ({ success: true, errMsg: '', data })
const refused = (errMsg: string) => ({ success: false, errMsg, data: undefined as any })
/**
 * Moves the fake clock on and lets promises resolve between the timers. The usual 3 s cover the
 * one second that `enter` sleeps before it invites the station.
 */
const settle = (milliseconds = 3000) => vi.advanceTimersByTimeAsync(milliseconds)

const wakesUp = (deviceId = '7') =>
  bus.emit('receiveMqttEzvizOnlineOrOffline', {
    payload: { method: 'ezvizOnline' },
    top: `/smart-home-event/app/${deviceId}/ezviz/online`,
  })

function answerCall() {
  start('talk', { query: { deviceId: '7', strRoomId: '1' } })
  frame = mount(PageFrame, { props: { page: topPage()!, hidden: false } })
}

beforeEach(() => {
  // Has to come before the page is mounted, or its watchdog and polling would run on real time.
  vi.useFakeTimers()
  setActivePinia(createPinia())
  vi.mocked(controlDevice).mockResolvedValue(done())
  // By default the station sleeps, so a talk begins only through a message, a poll or a retry.
  vi.mocked(cloud.getIpcDeviceInfo).mockResolvedValue(done({ state: 'offline' }))
  vi.mocked(cloud.getIpcRoomIdAndToken).mockResolvedValue(done({ strRoomId: '1', userId: 'u', token: 't' }))
  // The station is in the room before the invitation is answered.
  vi.mocked(cloud.inviteIpcDevice).mockImplementation(async () => (view.meet('1', true), done()))
  vi.mocked(cloud.ipcDeviceExitRoom).mockResolvedValue(done())
  const component = defineComponent(() => {
    // The callback reads `talk` only when an event comes, by which time the next line has set it.
    view = new TalkView(code => void talk.hear({ code }))
    talk = useTalk(() => view)
    return () => null
  })
  const pages = ['talk', 'pages/detail/detail', 'other'].map(path => ({ path, ownBar: true }))
  setPageTable({ pages, tabs: [], component: () => component })
  answerCall()
})
afterEach(() => {
  frame.unmount()
  setForeground(true)
  vi.useRealTimers()
  vi.clearAllMocks()
})

test('the station is met once, however often it says that it is awake; another one changes nothing', async () => {
  await settle(1000)
  wakesUp('8')
  await settle()
  expect(view.room).toBe('')
  // Of the two messages that follow, the first sets the phase to `joining`, so the second returns
  // at once from `join`.
  vi.mocked(cloud.getIpcDeviceInfo).mockResolvedValue(done({ state: 'online' }))
  wakesUp()
  wakesUp()
  await settle()
  expect([view.isTalking, talk.status.value, talk.failure.value]).toEqual([true, '', ''])
  wakesUp()
  // Longer than the 61 s of the watchdog, which must have been stopped when the picture came.
  await settle(70_000)
  expect(cloud.getIpcRoomIdAndToken).toHaveBeenCalledTimes(1)
  expect(talk.failure.value).toBe('')

  // The station leaves the room while the user stays: it is invited again, without a new room or
  // token.
  view.meet('1', false)
  await settle()
  expect(cloud.inviteIpcDevice).toHaveBeenCalledTimes(2)
})

test('a station that is met before the cloud has answered stays connected', async () => {
  for (const answer of [done(), refused('超时')]) {
    // Waking is answered after 6 s, but the station tells of itself after 1 s and is met about a
    // second later. Both answers, good or bad, then find the talk connected and must not end it.
    vi.mocked(controlDevice).mockImplementation(() => new Promise(give => setTimeout(give, 6000, answer)))
    vi.mocked(cloud.inviteIpcDevice).mockImplementation(async () => {
      view.meet('1', true)
      await new Promise(give => setTimeout(give, 9000))
      return answer
    })
    // The page from `beforeEach` has already asked with the old answers, so a new one is needed.
    frame.unmount()
    answerCall()
    await settle(1000)
    wakesUp()
    await settle(80_000)
    expect([view.isTalking, talk.status.value, talk.failure.value]).toEqual([true, '', ''])
  }
})

test('a station that never wakes up is given up after 61 s, also at the second try', async () => {
  // Waking and the first question take no fake time, so the watchdog runs from about 0 and fires
  // at 61 s, between the two checks.
  await settle(60_900)
  expect(talk.failure.value).toBe('')
  await settle(200)
  expect(talk.failure.value).toBe('设备超时未响应')
  // The first one and 20 more.
  expect(cloud.getIpcDeviceInfo).toHaveBeenCalledTimes(21)

  // The invitation is accepted but nobody comes. The room is entered, and the watchdog that
  // `retry` has started anew ends the wait.
  vi.mocked(cloud.inviteIpcDevice).mockResolvedValue(done())
  void talk.retry()
  await settle(60_000)
  expect([talk.failure.value, view.room]).toEqual(['', '1'])
  await settle(2000)
  expect(talk.failure.value).toBe('设备超时未响应')

  // A refused invitation fails at once with its own reason, without waiting for the watchdog.
  vi.mocked(cloud.inviteIpcDevice).mockResolvedValue(refused('设备忙'))
  void talk.retry()
  await settle()
  expect(talk.failure.value).toBe('拉取设备入会接口错误，设备忙')
})

test('a visitor who was reached at the second try can be let in', async () => {
  // `start` gives up here before it allows unlocking. `retry` doesn't ask for the device info
  // again, so the permission has to come from the picture of the station.
  vi.mocked(cloud.getIpcDeviceInfo).mockResolvedValue(refused('超时'))
  frame.unmount()
  answerCall()
  await settle(1000)
  expect([talk.failure.value, talk.canUnlock.value]).toEqual([expect.stringContaining('超时'), false])
  void talk.retry()
  await settle()
  expect([view.isTalking, talk.canUnlock.value]).toEqual([true, true])
})

test('whenever the user hangs up, nothing stays open and nothing more is asked', async () => {
  vi.mocked(cloud.getIpcDeviceInfo).mockResolvedValue(done({ state: 'online' }))
  // The cloud is slow to let go of the station.
  vi.mocked(cloud.ipcDeviceExitRoom).mockReturnValue(new Promise(() => {}))
  // Moments spread over the entry, up to and beyond the second of sleep before the invitation, so
  // that hanging up cuts in between different steps.
  for (const moment of [0, 30, 90, 150, 700, 1100, 1300, 3000]) {
    frame.unmount()
    answerCall()
    await settle(moment)
    setForeground(false)
    // Going to the background hangs up too; `hangUp` lets only the first call through.
    void talk.hangUp()
    await settle(200)
    expect([view.room, view.isTalking], `after ${moment} ms`).toEqual(['', false])
    // Forgets invitations from before the hang-up, so that only later ones count.
    vi.mocked(cloud.inviteIpcDevice).mockClear()
    // The cloud never answers, so leaving takes the full 5 s limit and 1 s more before the page
    // changes: 6 s, within the 7.2 s waited.
    await settle(7000)
    expect(cloud.inviteIpcDevice).not.toHaveBeenCalled()
    expect(topPage()!.route).toBe('pages/detail/detail')
    setForeground(true)
  }
})

test('a page that has come on top stays there when the talk ends below it', async () => {
  open('other')
  await settle(10_000)
  expect(topPage()!.route).toBe('other')
})
