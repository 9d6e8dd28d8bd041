const topic = (deviceId: string, state: 'online' | 'offline') =>
  `/smart-home-event/app/${deviceId}/ezviz/${state}`

/** Where a door station's camera tells that it is awake, or asleep. */
export const presenceTopics = (deviceId: string) => [topic(deviceId, 'online'), topic(deviceId, 'offline')]

/** Whether a message tells that this very station has woken up. */
export const hasWokenUp = (
  deviceId: string,
  { payload, top }: { payload?: { method?: string }; top: string },
) => payload?.method === 'ezvizOnline' && top === topic(deviceId, 'online')
