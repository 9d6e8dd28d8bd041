import { callList, ownToast } from './call'

/** What the broker has subscribed for a client. */
export const fetchMqttSubscriptions = callList<{ topic: string }, { clientId: string }>(
  'POST /mqtt/app/subscriptions',
  ownToast,
)
