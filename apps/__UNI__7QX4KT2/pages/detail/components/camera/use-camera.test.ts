// @vitest-environment happy-dom
import { host } from '@platform/host'
import { setForeground, setPageTable, start, topPage } from '@platform/navigation'
import PageFrame from '@platform/ui/page-frame.vue'
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, shallowRef } from 'vue'
import { VideoView } from '../../../../../../local/phone/plugins/video-view'
import { useCamera, type Camera } from './use-camera'

let view: VideoView
let camera: Camera
let frame: ReturnType<typeof mount>

beforeEach(() => {
  // Must come before the mounting, so that the timers which the page starts are fake ones too.
  vi.useFakeTimers()
  vi.spyOn(host.device, 'networkType').mockResolvedValue('wifi')
  const component = defineComponent(() => {
    // The view reports its events to a camera that is made only on the next line; that works
    // because the callback reads the variable when an event comes.
    view = new VideoView(code => camera.hear({ code }))
    camera = useCamera(shallowRef(view))
    return () => null
  })
  setPageTable({ pages: [{ path: 'page', ownBar: true }], tabs: [], component: () => component })
  start('page')
  // useCamera registers its hide and unload handlers through usePage, so the component is mounted
  // within a page frame rather than alone.
  frame = mount(PageFrame, { props: { page: topPage()!, hidden: false } })
})
// The page goes first, while the view and the fake timers are still there for what it does on
// leaving. The foreground is set back because the random test may end while hidden.
afterEach(() => {
  frame.unmount()
  view.close()
  setForeground(true)
  vi.useRealTimers()
})

const recording = { startTime: 0, stopTime: 20_000 }
const settle = (milliseconds = 2000) => vi.advanceTimersByTimeAsync(milliseconds)

/** What the page shows, and what the view really does. */
const shown = () => ({
  live: camera.live.isPlaying.value,
  microphone: camera.controls.talk.value === 'on',
  recording: camera.controls.isRecording.value,
  playback: camera.playback.state.value === 'playing',
})
/**
 * Without a recording isPaused is undefined, and the comparison with false makes that count as not
 * playing.
 */
const real = () => ({
  live: view.isLive,
  microphone: view.isTalking,
  recording: view.isRecording,
  playback: view.recording?.isPaused === false,
})

test('whatever happens in whatever order, the page shows what is so, and nothing outlasts the picture', async () => {
  let seed = 7
  // A fixed seed gives the same order in each run, so a failure can be repeated. The products stay
  // far below the exact range of a number. The first is 7 * 48271 = 337897, which modulo the 16
  // steps is 9: a tap on talk before anything plays.
  const random = (count: number) => (seed = (seed * 48271) % 2147483647) % count
  let isShown = true
  // Talk and record stand here twice to be drawn twice as often. The taps ask for isShown first,
  // since nobody can tap a hidden page.
  const steps: [name: string, step: () => unknown][] = [
    ...[1, 2, 3, 6, 7, 8, 9].map((code): [string, () => unknown] => [
      `event ${code}`,
      () => view.happen(code),
    ]),
    ['start or pause', () => isShown && !camera.playback.isOn.value && camera.live.toggle()],
    ['talk', () => isShown && camera.controls.toggleTalk()],
    ['talk', () => isShown && camera.controls.toggleTalk()],
    ['record', () => isShown && camera.controls.toggleRecording()],
    ['record', () => isShown && camera.controls.toggleRecording()],
    ['play a recording', () => isShown && camera.play(recording)],
    ['pause or resume', () => isShown && camera.playback.isOn.value && camera.playback.toggle()],
    ['live tab', () => isShown && camera.showLive()],
    [
      'hide or show',
      () => {
        setForeground((isShown = !isShown))
        if (isShown) camera.resume()
      },
    ],
  ]
  const seen = { live: 0, microphone: 0, recording: 0, playback: 0 }
  const done: string[] = []
  for (let count = 0; count < 2000; count++) {
    const [name, step] = steps[random(steps.length)]!
    done.push(name)
    // Not awaited, so that the following step can fall between a request and its answer.
    void step()
    // Often the next thing happens before the last one has ended.
    if (random(3)) {
      // Two draws of three wait 0 to 149 ms and go on unchecked, as the page and the view may
      // differ while something is under way. The third waits two seconds and compares.
      await settle(random(150))
      continue
    }
    await settle()
    const now = real()
    // On failure the message names the last eight steps, which is the way to find the order that
    // led there.
    expect(shown(), done.slice(-8).join(', ')).toEqual(now)
    if (!now.live) expect(now.microphone || now.recording, done.slice(-8).join(', ')).toBe(false)
    if (!isShown) expect(now.live || now.playback, done.slice(-8).join(', ')).toBe(false)
    for (const key of Object.keys(seen) as (keyof typeof seen)[]) seen[key] += Number(now[key])
  }
  // The comparisons would also hold if nothing ever ran, so each of the four must have been on at
  // more than five checks.
  expect(Math.min(...Object.values(seen))).toBeGreaterThan(5)
})

test('leaving within the first second starts nothing', async () => {
  const action = vi.spyOn(view, 'action')
  camera.resume()
  // Half a second is within the delay before the start; the five seconds after the unmount would
  // bring out a timer that had survived it.
  await settle(500)
  frame.unmount()
  await settle(5000)
  expect(action.mock.calls.map(([{ param }]) => param)).toEqual(['0'])
})

test('what the camera refuses is not shown as done', async () => {
  camera.resume()
  await settle()
  view.refuses = new Set(['sound', 'record', 'defend', 'talk'])
  for (const tap of ['toggleSound', 'toggleRecording', 'toggleDefence', 'toggleTalk'] as const) {
    // Talk is shown as on before the view answers, so for it the refusal must take the state back;
    // the others change only on success.
    void camera.controls[tap]()
    await settle()
  }
  const { hasSound, isRecording, isDefending, talk } = camera.controls
  expect([hasSound.value, isRecording.value, isDefending.value, talk.value]).toEqual([
    false,
    false,
    false,
    'off',
  ])

  camera.play(recording)
  await settle(500)
  // Refused only after the recording has begun, so it is the pause that fails and the state must
  // stay as it was.
  view.refuses = new Set(['playback'])
  void camera.playback.toggle()
  await settle(500)
  expect(camera.playback.state.value).toBe('playing')
})

test('a camera that never answers can be tried again', async () => {
  // No answer comes at all, so only a time limit can lead to the failed state; the fake clock
  // passes it at once.
  view.ignores = new Set(['play', 'playback'])
  camera.resume()
  await settle(40_000)
  expect(camera.live.state.value).toBe('failed')
  camera.play(recording)
  await settle(20_000)
  expect(camera.playback.state.value).toBe('failed')
})
