declare global {
  interface Window {
    /** Settings that the place of installation gives; they win over those of the build. */
    appSettings?: Record<string, string>
  }
}

/** A setting by name: from the page's `appSettings`, else from the build's environment (with `VITE_` before it). */
export function setting(name: string, fallback = ''): string {
  const given = typeof window === 'undefined' ? undefined : window.appSettings?.[name]
  return given ?? (import.meta.env[`VITE_${name}`] as string | undefined) ?? fallback
}

/**
 * The full address of a service from its setting. A plain host name gets the given scheme and port;
 * a setting that names its own scheme is taken as it stands.
 */
export function serviceAddress(value: string, scheme: string, port?: number, path = ''): string {
  const base = value.includes('://')
    ? value.replace(/\/$/, '')
    : `${scheme}://${value}${port ? `:${port}` : ''}`
  return base + path
}
