const secretName = /token|appkey|password|secret|authorization|logininfo|trtc|usersig|credential|verifycode/i
const secretText = /(bearer\s+)\S+/gi

/** A copy that shows no secret: fields with a telling name and bearer texts are masked. */
export function masked(value: unknown, depth = 0): unknown {
  if (typeof value === 'string') return value.replace(secretText, '$1***')
  if (typeof value !== 'object' || value === null || value instanceof Error) return value
  if (depth > 4) return '…'
  if (Array.isArray(value)) return value.map(item => masked(item, depth + 1))
  return Object.fromEntries(
    Object.entries(value).map(([name, item]) => [
      name,
      secretName.test(name) && item ? '***' : masked(item, depth + 1),
    ]),
  )
}

/** File and line that logged an error. To find them the browser reads scripts again, so other lines do without. */
function caller(): string {
  const line = new Error().stack?.split('\n')[3] ?? ''
  return line.match(/([^/\s(]+:\d+:\d+)\)?$/)?.[1] ?? ''
}

const shown = (parts: unknown[]) => parts.map(part => masked(part))

export const log = (...parts: unknown[]) => console.info(...shown(parts))
export const logError = (...parts: unknown[]) => console.error(`[${caller()}]`, ...shown(parts))
