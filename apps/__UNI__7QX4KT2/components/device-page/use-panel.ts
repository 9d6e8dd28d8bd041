import { computed, inject, provide, ref, type InjectionKey, type Ref } from 'vue'
import { toast } from '@platform/toast'
import { mainStore } from '../../store/main'
import type {
  CurrentDeviceDetail,
  DataPoint,
  DpControls,
  SpaceDeviceDetailVO,
  VirtualGroupDetail,
} from '../../store/types'
import { devicePicture } from '../../utils/local-image'
import {
  deviceCommand,
  groupCommand,
  typeKey,
  type DeviceControlRequest,
  type GroupControlRequest,
} from './panel-command'

/** What a panel can ask of the page that shows it. A page leaves out what it doesn't offer. */
export interface PanelEvents {
  /** A write that may be merged with others of the same key. `isStored`: the store has the new record already. */
  getDeviceControl?(
    key: number | string,
    request: DeviceControlRequest,
    optimistic: SpaceDeviceDetailVO,
    isStored?: boolean,
  ): void
  getGroupControl?(
    request: GroupControlRequest,
    lanRequest: GroupControlRequest,
    optimistic: VirtualGroupDetail,
  ): void
  /** A write that goes out at once. */
  setDeviceControl?(request: DeviceControlRequest, optimistic: SpaceDeviceDetailVO): void
  setControlSuccess?(): void
  getReNameDialog?(point: DataPoint): void
  toTiming?(): void
  toDelay?(): void
  toCountdown?(): void
  toSetting?(): void
  toSetUp?(): void
  toHistory?(): void
  toAlarm?(): void
  toIntelligent?(): void
  toSetDialog?(): void
}

export interface PanelHost {
  detailType: 'device' | 'group'
  events: PanelEvents
  /** False after a failed immediate write, until the panel has taken note. */
  isSuccessControl: Ref<boolean>
}

const hostKey: InjectionKey<PanelHost> = Symbol('panel host')

/** A page offers its services to the panels that it shows. */
export function providePanelHost(detailType: PanelHost['detailType'], events: PanelEvents): PanelHost {
  const panelHost = { detailType, events, isSuccessControl: ref(true) }
  provide(hostKey, panelHost)
  return panelHost
}

interface WriteOptions {
  /** Merge under this key instead of that of the changed points. */
  key?: number | string
  /** Send at once and show a mask meanwhile. */
  isImmediate?: boolean
  /** Put the new record into the store here, so that the panel doesn't jump back while a sheet closes. */
  isStored?: boolean
}

/** Everything a panel needs: the record on screen, and one way to change it. */
export function usePanel() {
  const { detailType, events, isSuccessControl } = inject(hostKey)!
  const store = mainStore()
  const isGroup = detailType === 'group'

  const record = computed(
    () =>
      (isGroup ? store.virtualGroupDetail : store.deviceDetail) as CurrentDeviceDetail & VirtualGroupDetail,
  )
  const points = computed<DataPoint[]>(() => record.value.dplist ?? [])
  const isOnline = computed(() => isGroup || record.value.deviceDetail?.state === 'online')
  const image = computed(() => devicePicture(record.value.deviceDetail?.pictureUrl))

  /** Tells the user, and gives false, when the device can't take a command. */
  function checkOnline() {
    if (!isOnline.value) toast('当前设备不在线')
    return isOnline.value
  }

  /** Writes values by dpid; the panel shows them at once. False: the device is offline, nothing was sent. */
  function write(values: DpControls, { key, isImmediate, isStored }: WriteOptions = {}): boolean {
    if (!checkOnline()) return false
    if (isGroup) {
      const { request, lanRequest, optimistic } = groupCommand(record.value, values)
      events.getGroupControl?.(request, lanRequest, optimistic)
      return true
    }
    const { request, optimistic } = deviceCommand(record.value, values)
    if (isImmediate) {
      events.setDeviceControl?.(request, optimistic)
      return true
    }
    if (isStored) store.getCurDeviceDetail(optimistic)
    events.getDeviceControl?.(key ?? typeKey(points.value, values), request, optimistic, isStored)
    return true
  }

  return {
    isGroup,
    record,
    points,
    isOnline,
    image,
    isSuccessControl,
    /** The page's services, such as `events.toTiming?.()`. */
    events,
    /** A data point by its number or its identifier. */
    point: (name: number | string) =>
      points.value.find(entry => entry.dpid === name || entry.property === name),
    checkOnline,
    write,
  }
}
