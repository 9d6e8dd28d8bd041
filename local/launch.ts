import type { LaunchData } from '../platform/host'

/** Someone who can use an application; the host page offers them by label. */
export interface PhoneUser {
  id: string
  label: string
}

/** What the phone needs of an application's world to start the application for a user. */
export interface Launcher {
  /** The first one is the default. */
  users: PhoneUser[]
  /** What `launch` takes as a page; a query may follow it. */
  pages: string[]
  /** Launch parameters as the native host would pass them; `page` names another first page than the usual one. */
  launch(user: string, page?: string): LaunchData
  /** The `appSettings` of the application; `origin` is this process' address, such as "http://127.0.0.1:4173". */
  settings(origin: string): Record<string, string>
  /** Answers a native event that the application sent with a reply. `undefined` = no answer. */
  answer?(event: string, data: unknown, user: string): unknown
  /** Native events that the host may send to the application, by name, with data to begin with. */
  hostEvents?: Record<string, unknown>
  /** Things that can happen around the application, by label; the host page has a button for each. Returns what it did. */
  happenings?: Record<string, (user: string) => string>
}

/** What the host page shows of an application's world. */
export interface ApplicationInfo {
  id: string
  users: PhoneUser[]
  pages: string[]
  happenings: string[]
  hostEvents: Record<string, unknown>
}
