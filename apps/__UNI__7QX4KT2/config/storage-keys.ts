import { storage } from '@platform/storage'
import type { GroupControlScene } from '../api/group-control'
import type { IrCodeLibrary } from '../api/infrared'
import type { NotificationSubMessage } from '../api/notification'
import type { DeviceTaskRecord, TimerType } from '../api/task'
import type { CountdownRow } from '../pages/device-countdown/countdown-rows'
import type { AddressRecord } from '../pages/family/address'
import type { RoomChoice } from '../pages/family/rooms-of-new-family'
import type { GroupDeviceItem } from '../api/virtual-group'
import type { ListName } from '../store/scene-types'
import type { DataPoint, SubDeviceEntry } from '../store/types'

const value = <Type>() => undefined as Type

/** What one page leaves in storage for the next, with the kind of value; the page that reads a value removes it. */
const handOvers = {
  /** The gateway, concentrator or central control screen whose page the next device page returns to. */
  isGetwayId: value<string>(),
  isConcentratorId: value<string>(),
  centerControl: value<string>(),
  /** A gateway's devices before the user went to add one. */
  getwayDetailStorage: value<SubDeviceEntry[]>(),

  /** The home tab opened the page and gets the user back. */
  familyFlag: value<boolean>(),
  roomFlag: value<boolean>(),
  isIndexClick: value<boolean>(),
  /** The scene tab opened the family list. */
  sceneFlag: value<boolean>(),

  /** The key that a panel opened a page for. */
  currMultifunctionData: value<DataPoint>(),
  /** The same for a temperature panel below a concentrator. */
  temperatureDate: value<SubDeviceEntry>(),
  /** The countdown that a device's page sets. */
  countDownData: value<DataPoint>(),
  /** How the power-on editor sets the switches: 0 all at once, 1 each by itself. */
  relayRadioValue: value<0 | 1>(),

  /** The scene editor's open chooser while one of its item pages shows. */
  chooseListStorage: value<ListName>(),
  /** The scene key that the scene editor returns to. */
  multSwitchStorageData: value<{ deviceId: string }>(),
  multStorageData: value<{ deviceId: string }>(),
  /** The list of invalid scenes opened the scene editor. */
  loseEffectiveScene: value<boolean>(),
  /** Name of a default scene that is about to be edited. */
  defaultName: value<string>(),
  /** The group control that is edited, and the one that runs. */
  groupControlData: value<GroupControlScene>(),
  controlGroupDatas: value<GroupControlScene>(),

  /** The kind of a new timer. */
  timingTypeData: value<TimerType>(),
  /** A timer or delay on its way from list to editor, to the choice of its switches, to the conflict page, and back. */
  timingEditData: value<DeviceTaskRecord>(),
  /** How the user sets the switches of the timer: 0 all at once, 1 each by itself. */
  curRadioValue: value<0 | 1>(),
  /** The stored tasks with which that one collides. */
  conflictListStorage: value<DeviceTaskRecord[]>(),
  /** The switch whose countdown opens. */
  curCountDownData: value<CountdownRow>(),
  /** Who is in the group that is being edited, and who could be, while its help page shows. */
  addedDeviceListSync: value<GroupDeviceItem[]>(),
  toAddDeviceListSync: value<GroupDeviceItem[]>(),

  /** The form of a new family while its map shows, and the place that the map begins with and hands back. */
  familyData: value<{ spaceName: string; spaceAddress: AddressRecord }>(),
  roomList: value<RoomChoice[]>(),
  currLocation: value<AddressRecord>(),

  /** What several devices said, on its way from the list of messages to the message. */
  subMessageList: value<NotificationSubMessage[]>(),

  /** What the dialog over all pages says. */
  globalDialogStorage: value<{ title: string; desc: string; isOnceComfirmBtn?: boolean }>(),

  /** The user tab opened the profile and gets the user back. */
  inUser: value<boolean>(),
  /** Where the user logs in to the platform that is being linked. */
  yhjAuthLoginUrl: value<string>(),

  /** The code libraries that were found for an appliance. */
  matchCodeLibrary: value<IrCodeLibrary[]>(),
}

type HandOver = typeof handOvers
type Key = keyof HandOver

export const handOver = {
  get: <K extends Key>(key: K) => storage.get<HandOver[K]>(key),
  set: <K extends Key>(key: K, value: HandOver[K]) => storage.set(key, value),
  /** Gives a value once. */
  take<K extends Key>(key: K) {
    const value = handOver.get(key)
    storage.remove(key)
    return value
  },
  remove: (...keys: Key[]) => keys.forEach(storage.remove),
  /** Nothing is handed from one run of the application to the next. */
  clear: () => Object.keys(handOvers).forEach(storage.remove),
}
