import type { Note } from '../../link'

/** What the host does with an application's wish, by native event. */
const answers: Record<string, string> = {
  event_app_openuniapp: 'The host opens the community, an application of its own.',
  page_app_device_add: 'The host searches for new devices. It finds a switch and adds it to the family.',
  page_app_config_network: 'The host leads the device to another Wi-Fi network.',
  event_select_house: 'The host lets the user choose a house. 1栋2单元1201 is chosen.',
  event_share_report: 'The host shares the report.',
  event_get_wxcode: 'The host asks the chat application for a login code.',
  event_jump_inspect_detail: 'The host opens the inspection order.',
  event_jump_patrol_detail: 'The host opens the patrol order.',
  installPackage: 'The host installs the new version. It runs after a restart.',
}

/** With these the application leaves the screen. */
const endings: Record<string, string> = {
  quit: 'The application has quit.',
  close: 'The application has closed itself.',
  event_app_common_close: 'The application has closed itself.',
  page_app_login: 'Logged out. The host would show its login now.',
  event_exit_login: 'Logged out. The host would show its login now.',
  event_token_invalid: 'The login has expired. The host would renew it now.',
}

/** The host serves these without the user's notice; the phone's own questions speak for themselves. */
const silent = new Set([
  'happened',
  'event_app_token_get',
  'event_app_thirdsdk_init',
  'call',
  'openAddress',
  'share',
  'orientation',
  'fullScreen',
  'pay',
])

/** What the phone says when an application hands something over. */
export function handOver({ name, data }: Note): { text: string; ends: boolean } | undefined {
  if (name === 'sms') {
    const { to, text } = data as Record<string, string>
    return { text: `SMS to ${to}: ${text}`, ends: false }
  }
  if (name === 'failed') return { text: `That can’t happen now: ${String(data)}`, ends: false }
  const ending = endings[name]
  if (ending) return { text: ending, ends: true }
  if (silent.has(name) || /^(call|video|talk) /.test(name)) return undefined
  return { text: answers[name] ?? `The host gets “${name}”.`, ends: false }
}
