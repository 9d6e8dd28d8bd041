/*
 * Turns taps into requests to the camera view and keeps the state that the buttons show. Sound,
 * quality and guard keep their old value until the view confirms the new one; recording goes
 * through states in between, and talk counts as on before any answer. Recording and talk each take
 * a turn when they begin and check after each wait that it still holds, because the picture may
 * have ended meanwhile. The owner calls end for that, which makes the open turns void.
 */
import { computed, ref } from 'vue'
import { askNative } from '@platform/ask-native'
import { shieldFromDoubleTap } from '@platform/double-tap'
import { host, type ActionTaker } from '@platform/host'
import { logError } from '@platform/log'
import { usePage } from '@platform/page'
import { storage } from '@platform/storage'
import { toast } from '@platform/toast'
import { choose } from '@home/components/cus-popup-bottom/choose'
import { usePermission } from '@home/components/permission/use-permission'
import { clock } from './recordings'
import { levelName, offeredLevels } from './levels'

const defendKey = 'ipcDefendState'

/** Shows the application's text and the reason that the camera view gave: "对讲失败：…". */
const tell = (...texts: (string | undefined)[]) =>
  toast([...new Set(texts)].filter(Boolean).join('：'), { duration: 3000 })

async function hasNetwork() {
  const type = await host.device.networkType()
  const isThere = type !== 'none' && type !== 'unknown'
  if (!isThere) toast('当前无网络')
  return isThere
}

/** The buttons over a live picture: sound, quality, snapshot, recording, talk, guard. */
export function useLiveControls(view: () => ActionTaker | null, isPlaying: () => boolean) {
  const page = usePage()
  const { asked, allow } = usePermission()
  const ask = (method: string, param?: string) => askNative(view(), method, { param })

  const hasSound = ref(false)

  async function toggleSound() {
    // Taken before the wait, so that the value stored on success is the one that was asked for.
    const wish = !hasSound.value
    const { success, msg } = await ask('sound', wish ? '1' : '0')
    if (success) hasSound.value = wish
    else tell(msg)
  }

  const level = ref<number | undefined>(0)

  async function chooseLevel() {
    if (recording.value !== 'off') return toast('当前正在录制中，请勿操作')
    if (talk.value !== 'off') return toast('当前正在对讲，请勿操作')
    const options = offeredLevels.map(value => ({ title: levelName(value) }))
    // The level starts at 0, which is not offered, so indexOf gives -1 and no option is marked.
    // Index 1 stands for level 2; undefined leaves the level as it is.
    const index = await choose({ options, chosen: offeredLevels.indexOf(level.value!) })
    const wish = index === undefined ? level.value : offeredLevels[index]
    if (wish === level.value) return
    const { success, msg } = await ask('videolevel', String(wish))
    if (success) level.value = wish
    else tell(msg)
  }

  const isCapturing = ref(false)

  async function capture() {
    if (!isPlaying() || !(await allow('storage'))) return
    isCapturing.value = true
    // The mark goes after half a second, whether or not the view has answered by then.
    page.after(500, () => (isCapturing.value = false))
    const { success, msg } = await ask('capture')
    if (success) toast('截图成功，截图照片已保存到系统相册中')
    else tell('截图失败', msg)
  }

  // A tap acts only in "off" and "on"; the three states between them swallow it while a request or
  // a question is open.
  const recording = ref<'off' | 'asking' | 'starting' | 'on' | 'stopping'>('off')
  const seconds = ref(0)
  let stopClock = () => {}
  const recordingTurn = page.latest()

  function toggleRecording() {
    if (recording.value === 'on') void stopRecording()
    else if (recording.value === 'off') void startRecording()
  }

  async function startRecording() {
    if (!isPlaying()) return
    // Taken before the first wait: the user may leave a permission question open until the picture
    // is gone, and the recording must not start then.
    const isLatest = recordingTurn()
    recording.value = 'asking'
    const isAllowed = (await hasNetwork()) && (await allow('storage'))
    if (!isLatest()) return
    recording.value = isAllowed ? 'starting' : 'off'
    if (!isAllowed) return
    const { success, msg } = await ask('record', '1')
    // If the picture ended during the request, end has already sent the stop and reset the state,
    // so this answer must not turn it on again.
    if (!isLatest()) return
    recording.value = success ? 'on' : 'off'
    if (!success) return tell('视频录制失败', msg)
    stopClock = page.every(1000, () => seconds.value++)
    shieldFromDoubleTap()
    toast('开始录制')
  }

  async function stopRecording() {
    const isLatest = recordingTurn()
    recording.value = 'stopping'
    const { success, msg } = await ask('record', '0')
    if (success) toast('录制成功，录制视频已保存到系统相册中')
    else if (!page.isGone) tell(msg)
    // The result is told before this check, since a saved video matters even when the picture has
    // ended; the state then belongs to someone else. After a refusal the recording is still on,
    // and its clock was never stopped.
    if (!isLatest()) return
    if (success) clearRecording()
    else recording.value = 'on'
  }

  function clearRecording() {
    // Makes the answers still on their way void, so that none of them changes the state set here.
    recordingTurn.forget()
    stopClock()
    seconds.value = 0
    recording.value = 'off'
  }

  const talk = ref<'off' | 'asking' | 'on'>('off')
  const talkTurn = page.latest()

  async function toggleTalk() {
    if (talk.value === 'on') return endTalk()
    if (talk.value === 'asking' || !isPlaying()) return
    const isLatest = talkTurn()
    talk.value = 'asking'
    const isAllowed = (await hasNetwork()) && (await allow('microphone'))
    if (!isLatest()) return
    talk.value = isAllowed ? 'on' : 'off'
    if (!isAllowed) return
    shieldFromDoubleTap()
    // The view may never answer: the talk is on until it says that it isn't.
    view()?.action({ method: 'talk', param: '1' }, ({ success, msg }) => {
      // Only an explicit false counts as a refusal, and only for the talk it belongs to: a late
      // one must not end the next talk.
      if (success !== false || !isLatest()) return
      endTalk()
      tell('对讲失败', msg)
    })
  }

  function endTalk() {
    talkTurn.forget()
    // While the permission is still being asked the view has been told nothing, so there is
    // nothing to stop; forgetting the turn is enough.
    if (talk.value === 'on') view()?.action({ method: 'talk', param: '0' })
    talk.value = 'off'
  }

  const isDefending = ref(false)

  async function toggleDefence() {
    if (!isPlaying()) return
    const wish = !isDefending.value
    const [text, doing] = wish ? ['启动', '启动中'] : ['操作', '操作中']
    // The guard changes, on the page and in the storage, only after the view has agreed.
    const { success, msg } = await page.loading(ask('defend', wish ? '1' : '0'), doing)
    if (!success) return tell(`${text}失败`, msg)
    toast(`${text}成功`)
    isDefending.value = wish
    storage.set(defendKey, wish)
    shieldFromDoubleTap()
  }

  return {
    asked,
    hasSound,
    toggleSound,
    level,
    levelName: computed(() => levelName(level.value)),
    chooseLevel,
    isCapturing,
    capture,
    isRecording: computed(() => recording.value === 'on' || recording.value === 'stopping'),
    recordedTime: computed(() => clock(seconds.value)),
    toggleRecording,
    talk,
    toggleTalk,
    isDefending,
    toggleDefence,
    /** The guard is stored once, for all cameras together. */
    readDefence: () => (isDefending.value = storage.get<boolean>(defendKey) ?? false),
    /** Ends what must not outlast the live picture: no open microphone, no recording of nothing. */
    end() {
      endTalk()
      // Must come before the reset, which would hide that a recording runs. "starting" counts
      // because its request has already gone out; with "stopping" the stop has. stopRecording
      // sends its request before its first wait, and the reset then voids its turn, so the answer
      // can still tell the user but no longer touches the state.
      if (['starting', 'on'].includes(recording.value)) void stopRecording().catch(logError)
      clearRecording()
    },
  }
}
