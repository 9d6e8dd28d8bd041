const ids = new Set(
  'id userId memberId spaceId roomId deviceId gatewayId parentDeviceId bindDeviceId sceneId'.split(' '),
)

/**
 * Some services send ids as numbers, others as texts; here they are texts, as in the query of a page, so that they can
 * be compared. Changes the data itself: a copy would make big lists slow.
 */
export function withTextIds<T>(data: T): T {
  if (typeof data !== 'object' || data === null) return data
  const fields = data as Record<string, unknown>
  for (const name in fields) {
    const value = fields[name]
    if (typeof value === 'object') withTextIds(value)
    else if (typeof value === 'number' && ids.has(name)) fields[name] = String(value)
  }
  return data
}
