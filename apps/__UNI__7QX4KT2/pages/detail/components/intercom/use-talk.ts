import { computed, ref } from 'vue'
import { askNative } from '@platform/ask-native'
import { bus } from '@platform/bus'
import { shieldFromDoubleTap } from '@platform/double-tap'
import type { ActionTaker, ViewEvent } from '@platform/host'
import { failureText } from '@platform/http'
import { logError } from '@platform/log'
import { usePage } from '@platform/page'
import { setting } from '@platform/settings'
import { toast } from '@platform/toast'
import { controlDevice } from '@home/api/device'
import {
  getIpcDeviceInfo,
  getIpcRoomIdAndToken,
  inviteIpcDevice,
  ipcDeviceExitRoom,
} from '@home/api/intercom'
import { hasInterrupted, redirectFrom } from '@home/router/router'
import { sleep } from '@home/utils/methods'
import { hasWokenUp } from '@home/utils/station-presence'

/** What every talk view begins with, beside its room. */
export const talkSettings = {
  apiUrl: setting('HOME_INTERCOM_SERVICE'),
  appID: setting('HOME_INTERCOM_APPLICATION'),
  showLog: true,
  resolution: 1,
  fps: 10,
}

const wakeUp = { 220: 300 }
const openDoor = { 52: true }

const connectLimit = 61_000
const pollCount = 20
/** The user doesn't wait for a cloud that doesn't answer. */
const exitLimit = 5000

const events = { remoteLeft: 4, remoteVideo: 5 }

/** Over one talk it only goes on from phase to phase, but for a failure and another try. */
type Phase = 'waking' | 'joining' | 'connected' | 'leaving'

/** The talk with a door station: wakes it, meets it in a room, and leaves that again. */
export function useTalk(view: () => ActionTaker | null) {
  const page = usePage({ show: start, hide: hangUp, unload: hangUp, back: () => true })
  const { deviceId = '', strRoomId } = page.query

  const phase = ref<Phase>('waking')
  const status = ref('')
  /** Why there is no talk; empty as long as there may be one. */
  const failure = ref('')
  const canUnlock = ref(false)
  let room = { strRoomId: strRoomId ?? '', userId: '' }
  let hasEntered = false

  const isLeaving = () => phase.value === 'leaving'
  /** Nothing more is to be done for the talk to begin. */
  const isSettled = () => phase.value === 'connected' || isLeaving()
  const ask = (method: string, fields?: object) => askNative(view(), method, fields, '调用组件函数失败')

  function fail(reason: string) {
    if (isLeaving()) return
    status.value = ''
    failure.value = reason
    phase.value = 'waking'
  }

  let stopWatchdog = () => {}
  function startWatchdog() {
    stopWatchdog()
    stopWatchdog = page.after(connectLimit, () => fail('设备超时未响应'))
  }

  const wake = async () => {
    const { success } = await controlDevice({ deviceId, dpControls: wakeUp })
    // A station that comes by itself meanwhile needs no waking.
    if (!success && phase.value === 'waking') fail('设备离线下发dp220唤醒接口报错')
    return success
  }

  let isStarted = false

  /** Runs again when the page is shown with a new token, for what could not be had with the old one. */
  async function start() {
    if (isStarted || isLeaving()) return
    isStarted = true
    status.value = '设备唤醒中'
    await wake()
    if (isSettled()) return
    const { success, errMsg, data } = await getIpcDeviceInfo({ deviceId })
    if (isSettled()) return
    if (!success && phase.value === 'waking') {
      isStarted = false
      return fail(JSON.stringify({ success, errMsg, data: null }))
    }
    canUnlock.value = Boolean(strRoomId)
    startWatchdog()
    if (phase.value !== 'waking') return
    if (data?.state === 'online') return join()
    polls = 0
    online.start()
  }

  let polls = 0
  const online = page.poll(async isLatest => {
    if (++polls > pollCount) return true
    const { success, data } = await getIpcDeviceInfo({ deviceId })
    if (!isLatest() || !success || data?.state !== 'online') return false
    void join()
    return true
  }, 3000)

  page.on(bus, 'receiveMqttEzvizOnlineOrOffline', message => hasWokenUp(deviceId, message) && join())

  const attempt = page.latest()

  /** Enters a room and calls the station there. While that is under way, or done, a further call changes nothing. */
  async function join() {
    if (phase.value !== 'waking') return
    phase.value = 'joining'
    online.stop()
    const isLatest = attempt()
    const problem = await enter(() => isLatest() && !isLeaving())
    if (problem && isLatest()) fail(problem)
  }

  /** Gives the reason when it fails. */
  async function enter(isWanted: () => boolean): Promise<string | undefined> {
    if (hasEntered) await ask('exitroom')
    hasEntered = false
    const answer = await getIpcRoomIdAndToken({ ipcDeviceId: deviceId, strRoomId: strRoomId || null })
    if (!isWanted()) return
    if (!answer.success || !answer.data) return `获取房间接口信息报错${failureText(answer, '')}`
    const { token, userId } = answer.data
    room = { strRoomId: answer.data.strRoomId, userId }
    const parameters = { ...talkSettings, rotation: 90, userId, roomId: room.strRoomId, token }
    const initialised = await ask('init', parameters)
    if (!isWanted()) return
    if (!initialised.success) return `原生方法调用初始化失败${JSON.stringify(initialised)}`
    hasEntered = true
    const entered = await ask('enterroom')
    if (!isWanted()) return
    if (!entered.success) return `原生方法调用进入房间enterroomRes失败${JSON.stringify(entered)}`
    await sleep(1000)
    return isWanted() ? invite() : undefined
  }

  async function invite(): Promise<string | undefined> {
    const { success, errMsg } = await inviteIpcDevice({ sdlDeviceId: deviceId, strRoomId: room.strRoomId })
    // The station may be there before the answer is.
    if (success || isSettled()) return
    stopWatchdog()
    return `拉取设备入会接口错误，${errMsg}`
  }

  async function hear({ code }: ViewEvent) {
    if (isLeaving()) return
    if (code === events.remoteVideo) {
      phase.value = 'connected'
      // Also when the station was met without having told of itself.
      canUnlock.value = Boolean(strRoomId)
      status.value = failure.value = ''
      stopWatchdog()
      void ask('talk', { params: '1' })
    } else if (code === events.remoteLeft) {
      phase.value = 'joining'
      const problem = await invite()
      if (problem) fail(problem)
    }
  }

  async function retry() {
    failure.value = ''
    status.value = '唤醒设备中'
    startWatchdog()
    if (!(await wake()) || isLeaving()) return
    await join()
  }

  async function hangUp() {
    if (isLeaving()) return
    phase.value = 'leaving'
    failure.value = ''
    status.value = '退出房间中'
    stopWatchdog()
    online.stop()
    const exit = ipcDeviceExitRoom({ sdlDeviceId: deviceId, ...room })
    // At once: the microphone doesn't wait for the cloud.
    await Promise.race([Promise.all([exit, ask('exitroom')]), sleep(exitLimit)])
    await sleep(1000)
    if (hasInterrupted()) page.close()
    else redirectFrom(page, 'detail', { deviceId })
  }

  const hasSound = ref(true)

  async function toggleSound() {
    const wish = !hasSound.value
    const { success } = await ask('sound', { param: Number(wish) })
    if (success) hasSound.value = wish
    toast(`${wish ? '开启' : '关闭'}声音${success ? '成功' : '失败'}`)
  }

  async function capture() {
    const { success, msg } = await ask('capture')
    toast(success ? '截图成功，截图照片已保存到系统相册中' : msg || '截图失败')
  }

  const isUnlocking = ref(false)

  async function unlock() {
    if (isUnlocking.value) return
    isUnlocking.value = true
    const { success } = await controlDevice({ deviceId, dpControls: openDoor })
    isUnlocking.value = false
    shieldFromDoubleTap()
    toast(success ? '开锁成功' : '开锁失败')
  }

  return {
    isLeaving: computed(isLeaving),
    status,
    failure,
    hear,
    tellProblem: ({ code, msg }: ViewEvent) => logError('The talk view has a problem', { code, msg }),
    retry,
    hangUp,
    canUnlock,
    isUnlocking,
    unlock,
    hasSound,
    toggleSound,
    capture,
  }
}
