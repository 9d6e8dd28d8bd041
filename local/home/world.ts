import { EventEmitter } from 'node:events'
import type {
  DataPoint,
  DeviceType,
  DpControls,
  FamilyRole,
  OnlineState,
  SpaceRecord,
  UserInfo,
} from '@home/store/types'
import type { SceneRecord } from '@home/store/scene-types'
import type { GroupControlScene } from '@home/api/group-control'
import type { Lock } from './locks'
import { nextStep } from './motors'
import { zonedTime } from './wire'

export interface Room {
  roomId: string
  roomName: string
  sortOrder: number
  /** It collects the devices without a room. */
  unassignedRoomStatus?: boolean
}

/** One who belongs to a family, or is invited to it. */
export interface Member {
  memberId: string
  /** Id of the user. */
  user: string
  /** The name in this family. */
  nickname: string
  roleCode: string
  inviteStatus?: '等待接受' | '已拒绝'
}

export interface Family extends SpaceRecord {
  rooms: Room[]
  members: Member[]
  /** The family that its owner can neither hand over nor delete. */
  defaultStatus?: boolean
}

export interface Device {
  deviceId: string
  deviceName: string
  productId: string
  categoryCode: string
  component: string
  deviceType: DeviceType
  state: OnlineState
  offlineTime?: string
  deviceUuid: string
  picture: string
  spaceId: string
  roomId: string
  gatewayId?: string
  virtualFlag?: number
  /** Belongs to an account on an outside platform. */
  isOutside?: boolean
  /** A temperature panel below a concentrator, and the device that it controls. */
  isPanel?: boolean
  bindDeviceId?: string
  points: DataPoint[]
  backlight?: DataPoint
  /** Which alarms the user wants to be told. */
  alarmSettings: AlarmSetting[]
}

export interface AlarmSetting {
  enName: string
  name: string
  checked: boolean
}

export interface AppVersion {
  versionCode: string
  description: string
  url?: string
  appDownloadUrl?: string
}

/** Devices of one kind that are switched as one. */
export interface Group {
  deviceId: string
  deviceName: string
  virtualDeviceId: string
  spaceId: string
  roomId: string
  /** The panel of its devices. */
  component: string
  memberIds: string[]
  /** The user's own names of its data points. */
  labels?: Record<number, string>
}

/** A switch of a device. */
export interface Key {
  deviceId: string
  dpid: number
}

/** Keys that follow each other. */
export interface KeyGroup {
  id: string
  name: string
  isOn: boolean
  keys: Key[]
}

export type Scene = SceneRecord & { id: string }

/** One run of a scene, the latest first. */
export interface SceneRun {
  spaceId: string
  sceneId: string
  sceneName: string
  executeState: 'success' | 'fail'
  createTime: number
  /** Who ran it: the cloud, or a gateway by itself. */
  by: 'cloud' | 'gateway'
}

/** One message to one user. */
export interface Notification {
  notifyId: string
  /** Id of the user. */
  user: string
  notificationType: 'warn_message' | 'home_message' | 'system_message'
  subNotificationType?: 'home_share'
  /** What it is about, in a word. */
  subject: string
  message: string
  time: number
  spaceName?: string
  avatar?: string
  isRead?: boolean
  notifyStatus?: 'origin' | 'timeout' | 'warn_confirm'
  /** The invitation that it brings. */
  memberId?: string
  /** Devices that raised the alarm together, each with what it says. */
  alarms?: { device: Device; message: string }[]
}

export interface Report {
  device: Device
  params: DpControls
  time: number
}

interface Happenings {
  /** A device has changed, by itself or by command. */
  report: [report: Report]
  presence: [device: Device]
  /** An application commands a device. */
  command: [device: Device, controls: DpControls]
  /** A device was added to a family, or taken away. */
  deviceList: [spaceId: string, action: string, deviceId: string]
  /** A scene was saved, or the weather is another: automations look again. */
  scenes: []
  /** Anything else that the cloud tells its applications. */
  message: [topic: string, body: Record<string, unknown>]
}

/** The home world: everything that the cloud, the broker and the gateways know, in one place. */
export class HomeWorld extends EventEmitter<Happenings> {
  users: (UserInfo & { id: string; label: string })[] = []
  families: Family[] = []
  roles: FamilyRole[] = []
  /** The latest first. */
  notifications: Notification[] = []
  devices: Device[] = []
  groups: Group[] = []
  scenes: Scene[] = []
  /** The curtain that a channel of a panel moves, by panel and data point. */
  readonly curtainChannels = new Map<string, string>()
  /** Cameras of which the user wants to hear when they go offline. */
  readonly watchedCameras = new Set<string>()
  sceneRuns: SceneRun[] = []
  groupControls: GroupControlScene[] = []
  readonly keyGroups: KeyGroup[] = []
  weather = { temperature: 24, humidity: 55, pm: '' }
  /** By device id. */
  locks: Record<string, Lock> = {}
  /** The newest version of each package, by platform type: 0 resource package, 1 Android, 2 iOS. */
  versions: Record<number, AppVersion> = {}
  /** Ids of the users whose account the voice assistant knows. */
  assistantUsers = new Set<string>()
  /** Ids of the families that are linked with the platform of doors and windows. */
  platformFamilies = new Set<string>()
  /** Devices for which new firmware waits. */
  updatable = new Set<string>()
  /** What each client of the broker has subscribed. */
  subscriptions = new Map<string, Set<string>>()
  startTime = Date.now()
  /** Scene id by device id and data point. */
  keyScenes: Record<string, Record<number, string>> = {}
  /** The picture that the user chose for a key, in the same way. */
  keyPictures: Record<string, Record<number, string>> = {}
  /** Time from a command to the device's report. */
  reactionTime = 200
  /** Time that a motor takes for a fifth of its way. */
  stepTime = 500
  private moving = new Set<Device>()
  private tokens = new Map<string, string>()
  private timers = new Set<NodeJS.Timeout>()
  private counter = 0

  constructor() {
    super()
    // Every part of the home listens.
    this.setMaxListeners(0)
  }

  /** A new id: 19 digits, more than a double holds. */
  newId() {
    return String(1790000000000000001n + BigInt(this.counter++))
  }

  /** Scenes have short ids. */
  newSceneId() {
    return String(40001 + this.counter++)
  }

  newToken(user: string) {
    const token = `${user}-${this.newId()}`
    this.tokens.set(token, user)
    return token
  }

  /** Every token given so far is refused from now on. */
  expireTokens() {
    this.tokens.clear()
  }

  userOf(token = '') {
    return this.users.find(({ id }) => id === this.tokens.get(token))
  }

  /** A device by its id or name. */
  device(idOrName: string) {
    return this.devices.find(({ deviceId, deviceName }) => deviceId === idOrName || deviceName === idOrName)
  }

  group(groupId: string) {
    return this.groups.find(({ deviceId }) => deviceId === groupId)
  }

  /** Makes the members one; `first` gives the group its place and its panel. */
  addGroup(deviceName: string, { spaceId, roomId, component }: Device, memberIds: string[]): Group {
    const [deviceId, virtualDeviceId] = [this.newId(), this.newId()]
    const group = { deviceId, deviceName, virtualDeviceId, spaceId, roomId, component, memberIds }
    this.groups.push(group)
    return group
  }

  scene(sceneId: string) {
    return this.scenes.find(({ id }) => id === sceneId)
  }

  family(spaceId: string) {
    return this.families.find(family => family.spaceId === spaceId)
  }

  subDevices(gateway: Device) {
    return this.devices.filter(({ gatewayId }) => gatewayId === gateway.deviceId)
  }

  /** Hands a command to a device. False: it can't be reached. */
  command(device: Device, controls: DpControls): boolean {
    if (device.state !== 'online') return false
    // An appliance behind the infrared hub reports nothing: the cloud notes what it was asked.
    if (device.component === 'hwvirtualdevice-page') this.change(device, controls)
    else this.later(this.reactionTime, () => this.change(device, controls))
    this.emit('command', device, controls)
    return true
  }

  /** Changes data points at once, as the device itself would, and reports them. */
  change(device: Device, values: DpControls) {
    const time = Date.now()
    const params: DpControls = {}
    for (const point of [...device.points, ...(device.backlight ? [device.backlight] : [])]) {
      const value = values[point.dpid]
      if (value === undefined) continue
      Object.assign(point, { value, timestamp: time })
      params[point.dpid] = value
    }
    if (!Object.keys(params).length) return
    this.emit('report', { device, params, time })
    this.move(device)
  }

  /** Lets the device's motors run until they rest. */
  private move(device: Device) {
    if (this.moving.has(device) || !nextStep(device)) return
    this.moving.add(device)
    this.later(this.stepTime, () => {
      this.moving.delete(device)
      this.change(device, nextStep(device) ?? {})
    })
  }

  /** A gateway takes its sub-devices with it. */
  setOnline(device: Device, isOnline: boolean) {
    device.state = isOnline ? 'online' : 'offline'
    device.offlineTime = isOnline ? undefined : zonedTime(Date.now())
    this.emit('presence', device)
    this.subDevices(device).forEach(child => this.setOnline(child, isOnline))
  }

  addDevice(device: Device) {
    this.devices.push(device)
    this.emit('deviceList', device.spaceId, 'add', device.deviceId)
  }

  removeDevice(device: Device) {
    this.devices = this.devices.filter(other => other !== device)
    for (const group of this.keyGroups)
      group.keys = group.keys.filter(({ deviceId }) => deviceId !== device.deviceId)
    this.emit('deviceList', device.spaceId, 'delete', device.deviceId)
  }

  close() {
    this.timers.forEach(clearTimeout)
    this.timers.clear()
  }

  /** Does something later, unless the world has ended. */
  later(milliseconds: number, action: () => void) {
    const timer = setTimeout(() => {
      this.timers.delete(timer)
      action()
    }, milliseconds)
    this.timers.add(timer)
  }
}
