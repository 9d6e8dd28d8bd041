import type { CallModule, CallView } from '@platform/host'
import type { Link } from '../link'
import { showScene } from './scene-view'

const operations: (keyof CallModule)[] = [
  'initSdk',
  'setCurrentSession',
  'playBackgroundSoundEffect',
  'acceptTalk',
  'monitorDevice',
  'enterRoom',
  'monitorToTalk',
  'onOpenLock',
  'handFreeOpen',
  'handFreeClose',
  'onHangUp',
]

/** The plugin "SmartSDK-RtcModel": the local process notes every call of it and answers for the station. */
export const callModule = (link: Link) =>
  Object.fromEntries(
    operations.map(name => [
      name,
      (...values: unknown[]) => {
        const answer = typeof values.at(-1) === 'function' && (values.pop() as (reply: unknown) => void)
        link.ask('callModule', { name, data: values }, answer || undefined)
      },
    ]),
  ) as unknown as CallModule

/** The view "rtc-smart-talk": a visitor who moves. */
export const callView = (link: Link, place: HTMLElement): CallView => ({
  startRemoteView(deviceId) {
    link.ask('callModule', { name: 'startRemoteView', data: [deviceId] })
    showScene(place, { scene: () => 'visitor' })
  },
})
