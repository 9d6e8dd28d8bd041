import { browserHost } from './browser-host'

/** What the native host passes when it starts an application. */
export interface LaunchData {
  /** The entry query: named texts such as the access token. */
  query: Record<string, string>
  /** The launch parameters beside it, such as the environment. */
  extraData: Record<string, unknown>
  /** Address of the first page, when the host wants another than the entry page. */
  path?: string
}

export type NetworkType = 'wifi' | 'none' | '2g' | '3g' | '4g' | '5g' | 'ethernet' | 'unknown'

/** 'refused' may be asked again; 'blocked' only the system settings can change. */
export type PermissionState = 'granted' | 'refused' | 'blocked'
/**
 * On Android 'album', 'videos' and 'storage' stand for the external storage (the last for writing too), from version
 * 13 on for reading media images ('videos': media videos).
 */
export type PermissionName =
  | 'camera'
  | 'album'
  | 'videos'
  | 'storage'
  | 'microphone'
  | 'location'
  | 'bluetooth'
  | 'phone'
  | 'notifications'

/** Without "primary", the phone may lie on either side. */
export type Orientation = 'portrait-primary' | 'portrait' | 'landscape-primary' | 'landscape'

export interface SystemInfo {
  platform: 'android' | 'ios' | 'web'
  brand: string
  model: string
  system: string
  /** Version of the native application, and of the installed resource package if there is one. */
  appVersion: string
  packageVersion?: string
  pixelRatio: number
  screenWidth: number
  screenHeight: number
  statusBarHeight: number
  safeArea: { top: number; right: number; bottom: number; left: number; width: number; height: number }
}

export interface PickedMedia {
  /** Address that can be shown and uploaded. */
  path: string
  size: number
  type: 'image' | 'video'
  width?: number
  height?: number
  /** Seconds, for videos. */
  duration?: number
}

/** A camera whose picture the application itself shows. */
export interface LiveCamera {
  stream: MediaStream
  /** Switches the lamp beside it; rejects where there is none. */
  light(isOn: boolean): Promise<void>
  close(): void
}

export interface Place {
  latitude: number
  longitude: number
}

export interface BluetoothDevice {
  id: string
  /** As it is advertised. */
  name: string
}

/** Bluetooth Low Energy. Its errors have the system's number as `code`, where there is one. */
export interface Bluetooth {
  open(): Promise<void>
  /** Ends everything that runs: searches, connections, also those under way, and notifications. */
  close(): Promise<void>
  scan(found: (device: BluetoothDevice) => void): Promise<() => void>
  connect(id: string): Promise<void>
  requestMtu(id: string, mtu: number): Promise<void>
  write(id: string, service: string, characteristic: string, value: Uint8Array): Promise<void>
  notify(
    id: string,
    service: string,
    characteristic: string,
    received: (value: Uint8Array) => void,
  ): Promise<void>
}

/**
 * The phone's own abilities. An operation that can't be done rejects with an Error whose message may be shown; one
 * that the user gave up rejects with the message "cancel".
 */
export interface DeviceServices {
  systemInfo(): SystemInfo
  networkType(): Promise<NetworkType>
  /** The present state, without asking the user. */
  permissionState(name: PermissionName): Promise<PermissionState>
  /** Asks the user where the system still allows it. */
  requestPermission(name: PermissionName): Promise<PermissionState>
  openSettings(): void
  lockOrientation(orientation: Orientation): void
  /** The application has the whole screen, without the system's bars. */
  setFullScreen(isFull: boolean): void
  writeClipboard(text: string): Promise<void>
  readClipboard(): Promise<string>
  call(phoneNumber: string): void
  openAddress(address: string): void
  chooseImages(options: {
    count: number
    source: 'camera' | 'album'
    compressed?: boolean
  }): Promise<PickedMedia[]>
  chooseVideo(options: {
    source: 'camera' | 'album'
    maxDuration?: number
    camera?: 'back' | 'front'
  }): Promise<PickedMedia>
  compressImage(path: string, quality: number): Promise<PickedMedia>
  compressVideo(path: string): Promise<PickedMedia>
  previewImages(paths: string[], index: number): void
  openCamera(camera: 'back' | 'front'): Promise<LiveCamera>
  /** One fix in WGS-84 coordinates. */
  position(): Promise<Place>
  /**
   * Draws a map into an element, with the phone's own position and a picture that marks the place in its middle.
   * Returns the way to take it out.
   */
  showMap(element: HTMLElement, middle: Place, marker: string): () => void
  /** Lets the user choose a place on a map that begins with the given one. */
  chooseLocation(start: Place): Promise<Place & { address: string }>
  wifi(): Promise<{ ssid: string; bssid: string }>
  pay(provider: string, order: Record<string, unknown>): Promise<void>
  /** Sends a card into a chat. It opens the mini-program, or where there can be none, the address. */
  share(content: {
    title: string
    text?: string
    address?: string
    image?: string
    miniProgram?: { id: string; path: string; isPreview: boolean }
  }): Promise<void>
  bluetooth?: Bluetooth
}

/** The private documents folder. Names are relative to it and may hold folders. */
export interface DocumentsFolder {
  root: string
  exists(name: string): Promise<boolean>
  remove(name: string): Promise<void>
  move(name: string, newName: string): Promise<void>
  /** Resolves to the HTTP status; only 200 leaves a file. */
  download(address: string, name: string): Promise<number>
  read(name: string): Promise<Uint8Array>
}

/** The downloads folder, which the user sees outside the application too. */
export interface DownloadsFolder {
  /** Writes a file, in place of one of the same name. Resolves to its address. */
  save(name: string, file: Blob): Promise<string>
  /** Shows a file in the phone's own viewer. */
  open(address: string): Promise<void>
}

/** Storage for secrets that the phone itself protects. */
export interface SecretStore {
  get(name: string): Promise<string | undefined>
  set(name: string, value: string): Promise<void>
  remove(name: string): Promise<void>
}

/**
 * Video calls with the door stations of an estate: the plugin "SmartSDK-RtcModel". It has one session at a time, that of
 * the latest call or monitoring. What happens on the other side comes as native events.
 */
export interface CallModule {
  /** `account` comes with the launch parameters. */
  initSdk(environment: string, account: unknown): void
  /** Takes the ringing call, whose record came with its event. */
  setCurrentSession(callMessage: unknown): void
  /** Rings until the call is accepted or ends. */
  playBackgroundSoundEffect(): void
  acceptTalk(): void
  /** Shows what a station sees; a code other than 0 is a failure. */
  monitorDevice(
    station: { projectId: string; sn: string; deviceName: string; userName: string },
    done: (result: CallModuleResult) => void,
  ): void
  /** iOS: joins the room in which the monitored station waits. */
  enterRoom(room: { SdkAppId: unknown; UserId: unknown; UserSig: unknown; StrRoomId: unknown }): void
  monitorToTalk(deviceId: string, done: (result: CallModuleResult) => void): void
  /** Opens the door; the text says how it went. `station` is the serial number or the name. */
  onOpenLock(station: string, deviceId: string, room: string, done: (text: string) => void): void
  handFreeOpen(): void
  handFreeClose(): void
  /** Ends the session with every sound, and closes the microphone. */
  onHangUp(): void
}

export interface CallModuleResult {
  code: number
  msg: string
}

/** The view "rtc-smart-talk". */
export interface CallView {
  startRemoteView(deviceId: string): void
}

/** What a native part answers to a request. */
export interface ActionAnswer<T = any> {
  success: boolean
  msg?: string
  code?: number
  data?: T
}

/**
 * A native part that takes requests by method: the camera view "zanvo-smart-video", the intercom view
 * "zanvo-smart-talk", and the plugin "zanvo-smart-videoset" for a camera's storage card. Answers come in the order of
 * the requests.
 */
export interface ActionTaker {
  action(request: { method: string; [field: string]: unknown }, answer?: (answer: ActionAnswer) => void): void
}

/** What a native view reports of itself, as "onrecv" or "onerror". */
export interface ViewEvent {
  code: number
  msg?: string
  data?: { userId?: string }
}

export interface ViewSettings {
  attributes: Record<string, string>
  hear(name: string, detail: ViewEvent): void
}

/** Everything an application asks of the program that embeds it. */
export interface NativeHost {
  launch: LaunchData
  /** Hands a named event to the host; an answer, if any, comes through `reply`. */
  sendEvent(name: string, data: unknown, reply?: (answer: unknown) => void): void
  /** Hears every event of the host, also those from before the first receiver. Returns the way to stop. */
  onEvent(receiver: (name: string, data: unknown) => void): () => void
  /** Hears when the application comes to the foreground (true) or leaves it. */
  onVisibility(receiver: (shown: boolean) => void): () => void
  /** A native plugin, or nothing where the host has none of that name. */
  plugin<T>(name: string): T | undefined
  /** A native view, which fills the element for as long as that stands on the page. */
  view?<T>(name: string, place: HTMLElement, settings?: ViewSettings): T | undefined
  restart(): void
  quit(): void
  /** Installs a resource package that lies in the documents folder. */
  installPackage(name: string): Promise<void>
  device: DeviceServices
  documents: DocumentsFolder
  downloads: DownloadsFolder
  secrets?: SecretStore
}

declare global {
  interface Window {
    nativeHost?: NativeHost
  }
}

/** The native host, or a plain browser's abilities when the application runs without one. */
export const host: NativeHost = (typeof window !== 'undefined' && window.nativeHost) || browserHost()
