const ids = new Set(
  'id userId memberId spaceId roomId deviceId deviceType gatewayId parentDeviceId bindDeviceId sceneId'.split(
    ' ',
  ),
)

/** The field `role` goes back to the service exactly as it came. */
const untouched = 'role'

/**
 * Some services send ids and the types of devices as numbers, others as texts; here they are texts, as in the query of a
 * page, so that they can be compared. Changes the data itself: a copy would make big lists slow.
 */
export function withTextIds<T>(data: T): T {
  if (typeof data !== 'object' || data === null) return data
  const fields = data as Record<string, unknown>
  for (const name in fields) {
    if (name === untouched) continue
    const value = fields[name]
    if (typeof value === 'object') withTextIds(value)
    else if (typeof value === 'number' && ids.has(name)) fields[name] = String(value)
  }
  return data
}
