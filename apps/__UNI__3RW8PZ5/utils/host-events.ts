import { host } from '@platform/host'

/** The events by which this application asks something of the host. */
export type HostEventName =
  | 'close'
  | 'event_app_common_close'
  | 'event_select_house'
  | 'event_token_invalid'
  | 'event_share_report'
  | 'event_exit_login'
  | 'event_get_wxcode'
  | 'event_jump_inspect_detail'
  | 'event_jump_patrol_detail'

/** One field, named like the event: "true", or the answer as JSON text. */
export type HostEventReply = Partial<Record<HostEventName, string>>

export function sendHostEvent(
  name: HostEventName,
  data: unknown = { message: null },
  callback?: (reply: HostEventReply) => void,
) {
  host.sendEvent(name, data, callback as ((answer: unknown) => void) | undefined)
}
