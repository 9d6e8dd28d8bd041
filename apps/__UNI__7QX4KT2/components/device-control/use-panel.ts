import { computed, inject, provide, ref, shallowRef, type InjectionKey, type Ref, type ShallowRef } from 'vue'
import { toast } from '@platform/toast'
import { mainStore } from '@home/store/main'
import type { CurrentDeviceDetail, DataPoint, DpControls, VirtualGroupDetail } from '@home/store/types'
import { devicePicture } from '@home/utils/local-image'
import { typeKey } from './command-merger'
import { wished, type Wishes } from './wishes'

/** What a panel can ask of the page that shows it. A page leaves out what it doesn't offer. */
export interface PanelEvents {
  /** Values by data point; a newer command of the same key may take its place before it leaves. */
  getDeviceControl?(key: number | string, values: DpControls): void
  /** Values that go out at once, behind a mask. */
  setDeviceControl?(values: DpControls): void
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
  /** What the user has asked for and no answer has settled yet; the record below stays the confirmed one. */
  wishes: ShallowRef<Wishes>
  /** Counts up when a control that the user has moved has to show the device's own value again. */
  controlAge: Ref<number>
}

const hostKey: InjectionKey<PanelHost> = Symbol('panel host')

/** A page offers its services to the panels that it shows. */
export function providePanelHost(detailType: PanelHost['detailType'], events: PanelEvents): PanelHost {
  const panelHost: PanelHost = {
    detailType,
    events,
    isSuccessControl: ref(true),
    wishes: shallowRef({}),
    controlAge: ref(0),
  }
  provide(hostKey, panelHost)
  return panelHost
}

interface WriteOptions {
  /** Merge under this key instead of that of the changed points. */
  key?: number | string
  /** Send at once and show a mask meanwhile. */
  isImmediate?: boolean
}

/** Everything a panel needs: the record on screen, and one way to change it. */
export function usePanel() {
  const { detailType, events, isSuccessControl, wishes, controlAge } = inject(hostKey)!
  const store = mainStore()
  const isGroup = detailType === 'group'

  const asWished = (point: DataPoint) => wished(point, wishes.value)
  const record = computed(() => {
    const open = (isGroup ? store.virtualGroupDetail : store.deviceDetail) as CurrentDeviceDetail &
      VirtualGroupDetail
    const { dplist = [], backlight } = open
    return { ...open, dplist: dplist.map(asWished), backlight: backlight && asWished(backlight) }
  })
  const points = computed<DataPoint[]>(() => record.value.dplist)
  const isOnline = computed(() => isGroup || record.value.deviceDetail?.state === 'online')
  const image = computed(() => devicePicture(record.value.deviceDetail?.pictureUrl))

  /** Tells the user, and gives false, when the device can't take a command. */
  function checkOnline() {
    if (!isOnline.value) toast('当前设备不在线')
    return isOnline.value
  }

  /** Writes values by dpid; the panel shows them at once. False: the device is offline, nothing was sent. */
  function write(values: DpControls, { key, isImmediate }: WriteOptions = {}): boolean {
    if (!checkOnline()) {
      controlAge.value++
      return false
    }
    if (isImmediate) events.setDeviceControl?.(values)
    else events.getDeviceControl?.(key ?? typeKey(points.value, values), values)
    return true
  }

  return {
    isGroup,
    record,
    points,
    isOnline,
    image,
    isSuccessControl,
    controlAge,
    /** The page's services, such as `events.toTiming?.()`. */
    events,
    /** A data point by its number or its identifier. */
    point: (name: number | string) =>
      points.value.find(entry => entry.dpid === name || entry.property === name),
    checkOnline,
    write,
  }
}
