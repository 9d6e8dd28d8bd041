import { call } from './call'

/** What the broker has subscribed for a client. */
export const fetchMqttSubscriptions = call<{ topic: string }[], { clientId: string }>(
  'POST',
  '/mqtt/app/subscriptions',
  { isShowErrorNo: true, empty: [] },
)
