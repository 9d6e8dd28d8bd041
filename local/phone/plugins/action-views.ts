import type { ActionTaker, ViewSettings } from '@platform/host'
import type { Link } from '../link'
import { showScene } from './scene-view'
import { TalkView } from './talk-view'
import { VideoView } from './video-view'

const now = () => new Date().toLocaleTimeString('sv')

/** The application asks for this every second. */
const unnoted = 'streamflow'

/** Tells the local process what the view was asked, and what is open now. */
function noteBy(link: Link, name: string, state: () => object) {
  return (request: { method: string; param?: unknown }) => {
    if (request.method === unnoted) return
    link.ask('view', { name, method: request.method, param: request.param, state: state() })
  }
}

export function videoView(link: Link, place: HTMLElement, { attributes, hear }: ViewSettings): ActionTaker {
  const view: VideoView = new VideoView(
    code => hear('onrecv', { code }),
    noteBy(link, 'video', () => {
      const { isLive, isTalking, isRecording, hasSound, isArmed, level, recording } = view
      return { isLive, isTalking, isRecording, hasSound, isArmed, level, recording }
    }),
  )
  const texts = () => [
    now(),
    attributes.deviceserial!.slice(-6),
    view.isLive && `live ${view.level}`,
    view.recording &&
      new Date(view.recording.startTime + view.recording.position * 1000).toLocaleString('sv'),
    view.isTalking && 'talk',
    view.isRecording && 'rec',
    view.direction,
  ]
  showScene(place, {
    scene: () => (view.isLive ? 'visitor' : view.recording ? 'room' : 'dark'),
    caption: () => texts().filter(Boolean).join(' · '),
    gone: () => view.close(),
  })
  return view
}

export function talkView(link: Link, place: HTMLElement, { hear }: ViewSettings): ActionTaker {
  const view: TalkView = new TalkView(
    (code, data) => hear('onrecv', { code, data }),
    noteBy(link, 'talk', () => {
      const { room, isTalking, hasSound } = view
      return { room, isTalking, hasSound }
    }),
  )
  link.on('room', ({ room, isThere }) => view.meet(room, isThere))
  showScene(place, {
    scene: () => (view.hasVisitor ? 'visitor' : 'dark'),
    caption: () =>
      [now(), view.room && `room ${view.room}`, view.isTalking && 'mic on'].filter(Boolean).join(' · '),
  })
  return view
}
