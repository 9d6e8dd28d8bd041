import { computed, ref, shallowRef, watch } from 'vue'
import { bus } from '@platform/bus'
import { failureText } from '@platform/http'
import { logError } from '@platform/log'
import type { Query } from '@platform/navigation'
import { usePage } from '@platform/page'
import type { RouteQuery } from '@platform/routes'
import { toast } from '@platform/toast'
import { dataOf } from '@home/api/call'
import { getDeviceDetail } from '@home/api/device'
import { getFirmwareList, type FirmwareRecord } from '@home/api/firmware'
import { findCategory, findProduct } from '@home/config/catalogue'
import { globalData } from '@home/config/environment'
import { handOver } from '@home/config/storage-keys'
import { redirectToRoute, switchToHome } from '@home/router/router'
import { mainStore } from '@home/store/main'
import type { CurrentDeviceDetail } from '@home/store/types'
import { findPanel, type PanelPage } from './registry'

/** Where a device page can have been opened from: hand-over key → route of the page that waits. */
const exitRoutes = {
  isConcentratorId: 'concentrator-detail',
  isGetwayId: 'getway-detail',
  centerControl: 'cc-device',
} as const

export interface DeviceScreenSettings {
  /** Which panels this page can show. */
  panels: PanelPage
  /** The catalogue names the panel by the device's product; gateways go by their category. */
  panelBy?: 'productId' | 'categoryCode'
  /** Tells the user when there is no panel for the device, or no record. Without it, no record is a failure. */
  emptyText?: string
  isGatewayDevice?: boolean
  /** The ways back, the first one in use wins; the home tab comes last. */
  exits: (keyof typeof exitRoutes)[]
  /** The device is a part of another one, to whose page it leads back; it has no "more" page of its own. */
  partOf?(query: Query): [route: string, query: RouteQuery]
  /** Runs after every load, if the device's record is here. */
  loaded?(): void
  /** Runs first when the user leaves, with the record still in the store. */
  leaving?(record?: CurrentDeviceDetail): void
}

const climateCategories = ['SP05', 'SP06', 'SP07']
const withoutFirmware = ['IR00', 'SL00']

/**
 * A page with one device on it: loads the record into the store, picks the panel, and knows the overlay, the
 * offered firmware, the user's rights and the way back. `DeviceScreen` draws it.
 */
export function useDeviceScreen(settings: DeviceScreenSettings) {
  const store = mainStore()
  const firmware = shallowRef<FirmwareRecord[]>([])
  const isOverlayShown = ref(false)
  const loadState = ref<'waiting' | 'loaded' | 'failed'>('waiting')
  /** Counts up when the panel has to be made anew. */
  const panelAge = ref(0)

  const page = usePage({
    show() {
      // The record from an earlier visit stands in, and takes commands, until there is an answer.
      if (!record.value) store.getLocalCurDeviceDetail(deviceId)
      load(record.value ? loadRecord() : page.loading(loadRecord()))
    },
    back(source) {
      if (source === 'program') return false
      leave()
      return true
    },
    async pullDown() {
      try {
        await load()
      } catch (error) {
        logError('刷新失败:', error)
      }
      panelAge.value++
    },
  })
  const { deviceId = '' } = page.query

  /** Only the newest question counts; a command makes the answers to earlier ones worthless too. */
  const question = page.latest()

  /** The store's record, as long as it is this page's device. */
  const record = computed(() =>
    store.deviceDetail.deviceId === deviceId ? (store.deviceDetail as CurrentDeviceDetail) : undefined,
  )
  const panel = computed(() => {
    const { productId, categoryCode } = record.value ?? {}
    const product =
      settings.panelBy === 'categoryCode'
        ? findCategory(store.categoryCodeList, categoryCode)
        : findProduct(store.categoryCodeList, productId)
    return record.value && findPanel(product?.component, settings.panels)
  })
  const isClimate = computed(
    () =>
      panel.value !== undefined &&
      climateCategories.some(
        code => record.value?.categoryCode === code || record.value?.productId?.includes(code),
      ),
  )

  /**
   * Loads the record, from the phone itself in LAN mode; the one on screen stays if that fails. False: something
   * newer has taken its place.
   */
  async function loadRecord(): Promise<boolean> {
    const isLatest = question()
    if (globalData.lanEnv) {
      store.getLocalCurDeviceDetail(deviceId)
      loadState.value = 'loaded'
      return true
    }
    const answer = await getDeviceDetail({ deviceId })
    if (!isLatest()) return false
    const isFound = answer.data?.deviceDetail?.deviceId === deviceId
    if (isFound) store.getCurDeviceDetail(answer.data)
    if (!answer.success) toast(failureText(answer))
    loadState.value = answer.success && (isFound || settings.emptyText) ? 'loaded' : 'failed'
    return true
  }

  /** The full load: record, panel, overlay and firmware. */
  async function load(recordLoad = loadRecord()) {
    if (!(await recordLoad)) return
    if (record.value) settings.loaded?.()
    if (loadState.value === 'failed') return
    isPanelMissing = !panel.value
    if (isPanelMissing) toast(settings.emptyText)
    else await checkDevice()
  }

  /** A panel may come late, with the catalogue. */
  let isPanelMissing = false
  watch(panel, () => {
    if (!isPanelMissing || !panel.value) return
    isPanelMissing = false
    void checkDevice()
  })

  /** Shows whether the device is offline or has new firmware. */
  async function checkDevice() {
    const { categoryCode, deviceDetail } = record.value!
    if (categoryCode === 'SL01') return
    isOverlayShown.value = deviceDetail.state === 'offline'
    if (isOverlayShown.value || withoutFirmware.includes(categoryCode)) return
    const { isGatewayDevice = false } = settings
    const list = await dataOf(getFirmwareList({ deviceId, isGatewayDevice }))
    if (!page.isGone) firmware.value = list ?? []
  }

  const catchUp = page.whenShown(() => load())
  page.on(bus, 'lanNetWorkUpdate', (isLan: boolean) => {
    if (!isLan) void catchUp()
  })
  page.on(bus, 'receiveMqttConnectEmit', catchUp)

  /** Back to the page that waits for the user. The store is cleared first: the next page fills it anew. */
  function leave() {
    settings.leaving?.(record.value)
    const exit = settings.exits.find(key => handOver.get(key))
    const waitingId = exit && handOver.get(exit)
    store.getCurDeviceDetail({})
    if (settings.partOf) return redirectToRoute(...settings.partOf(page.query))
    if (!exit) return void switchToHome()
    handOver.remove(exit)
    redirectToRoute(exitRoutes[exit], { deviceId: waitingId })
  }

  return {
    page,
    deviceId,
    record,
    panel,
    panelAge,
    loadState,
    isClimate,
    isOverlayShown,
    firmware,
    emptyText: settings.emptyText,
    hasMore: !settings.partOf,
    /** Call when a command starts: a load that is under way then changes nothing any more. */
    dropLoads: question.forget,
    loadRecord,
    load,
    /** After a load that failed. */
    retry: () => load(page.loading(loadRecord())),
    leave,
    openMore: () => redirectToRoute('more-detail', { deviceId: record.value?.deviceDetail.deviceId }),
  }
}

export type DeviceScreen = ReturnType<typeof useDeviceScreen>
