import { storage } from '@platform/storage'
import type { SubDeviceEntry } from '../store/types'

/** What one page leaves in storage for the next; the page that reads a value removes it. */
export interface HandOver {
  /** The gateway, concentrator or central control screen whose page the next device page returns to. */
  isGetwayId: string
  isConcentratorId: string
  centerControl: string
  /** A gateway's devices before the user went to add one. */
  getwayDetailStorage: SubDeviceEntry[]
  /** The home tab opened the page and gets the user back. */
  familyFlag: boolean
  roomFlag: boolean
  isIndexClick: boolean
  /** The scene tab opened the family list. */
  sceneFlag: boolean
  temperatureDate: unknown
  currMultifunctionData: unknown
  relayRadioValue: unknown
}

export const handOver = {
  get: <K extends keyof HandOver>(key: K) => storage.get<HandOver[K]>(key),
  set: <K extends keyof HandOver>(key: K, value: HandOver[K]) => storage.set(key, value),
  remove: (...keys: (keyof HandOver)[]) => keys.forEach(storage.remove),
  /** Nothing is handed from one run of the application to the next. */
  clear: () =>
    handOver.remove(
      'isGetwayId',
      'isConcentratorId',
      'centerControl',
      'getwayDetailStorage',
      'familyFlag',
      'roomFlag',
      'isIndexClick',
      'sceneFlag',
      'temperatureDate',
      'currMultifunctionData',
      'relayRadioValue',
    ),
}
