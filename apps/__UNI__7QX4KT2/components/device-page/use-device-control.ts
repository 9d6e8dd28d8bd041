import { bus } from '@platform/bus'
import { usePage } from '@platform/page'
import { toast } from '@platform/toast'
import { failureText } from '../../api/call'
import { controlDevice } from '../../api/device'
import { globalData } from '../../config/environment'
import { mainStore } from '../../store/main'
import type { DeviceDetail, OnlineState } from '../../store/types'
import { MqttModule } from '../../utils/mqtt_module'
import type { CoapReply } from '../../utils/plugins'
import { commandMerger } from './command-merger'
import { useLanDevice, type LanReport } from './lan-device'
import { deviceCommand, type DeviceControlRequest } from './panel-command'
import { reportTopic, withCloudReport, withLanReport, type DeviceReport } from './reports'
import type { DeviceScreen } from './use-device-screen'
import { providePanelHost, type PanelEvents } from './use-panel'

const settleTime = 2500
const reportsKept = 20

/**
 * Turns a panel's writes into traffic, by the cloud or by the gateway, and the device's reports into the record
 * on screen. `events` is what else the page does for its panels.
 */
export function useDeviceControl(screen: DeviceScreen, events: PanelEvents) {
  const { page, deviceId, record } = screen
  const store = mainStore()
  const mqtt = MqttModule.getInstance()
  const lan = useLanDevice(deviceId, applyLanReport)
  /** Where the device is heard now. */
  let topic = ''
  /** What it said last: a record that was on its way meanwhile may not know it. */
  let lastReports: DeviceReport[] = []
  const settling = page.latest()
  let isSettling = false
  let cancelSettle = () => {}

  const merger = commandMerger<DeviceControlRequest>({
    mergeTime: 1000,
    quietTime: 5000,
    async send(_key, request) {
      // The device passes through old values on its way: it is heard again after the reload.
      if (!globalData.lanEnv) stopReports()
      const failure = await transmit(request)
      toast(failure)
      return !failure
    },
    reload: readBack,
  })
  page.ending(merger.close)
  page.ending(stopReports)
  usePage({ show: listen })

  /** Hears the device's reports from now on. */
  function listen() {
    if (!record.value || globalData.lanEnv) return
    lastReports.forEach(applyReport)
    if (topic) return
    topic = reportTopic(record.value.deviceDetail)
    if (topic) mqtt.subscribeMqttOne(topic)
  }

  function stopReports() {
    if (topic) mqtt.unsubscribeMqttOne(topic)
    topic = ''
    lastReports = []
  }

  /** Resolves to what went wrong, or to the empty text. */
  async function transmit(request: DeviceControlRequest): Promise<string> {
    if (globalData.lanEnv) return lan.write(request.dpControls)
    const answer = await controlDevice(request)
    return answer.success ? '' : failureText(answer)
  }

  function readBack() {
    if (globalData.lanEnv) return lan.follow()
    listen()
    void screen.load()
  }

  const isOnline = () => record.value?.deviceDetail.state === 'online'

  function update(deviceDetail?: DeviceDetail) {
    if (!deviceDetail || !record.value) return
    const { roomId, roomName } = record.value
    store.getCurDeviceDetail({ roomId, roomName, deviceDetail })
  }

  function applyReport(report: DeviceReport) {
    if (record.value) update(withCloudReport(record.value.deviceDetail, report))
  }

  function applyLanReport({ isSuccess, payload }: CoapReply<LanReport>) {
    if (!isSuccess || !payload || String(payload.did) !== deviceId || !record.value) return
    update(withLanReport(record.value.deviceDetail, payload))
  }

  page.on(bus, 'sendCoapMsg', applyLanReport)
  page.on(bus, 'receiveMqttDeviceReportEmit', (report: DeviceReport & { did: string }) => {
    if (globalData.lanEnv || isSettling || String(report.did) !== deviceId) return
    lastReports = [...lastReports, report].slice(-reportsKept)
    applyReport(report)
  })
  page.on(
    bus,
    'receiveMqttDeviceOnlineOrOfflineEmit',
    (presence: { deviceId: string; method: OnlineState }) => {
      if (globalData.lanEnv || String(presence.deviceId) !== deviceId || !record.value) return
      update({ ...record.value.deviceDetail, state: presence.method })
      screen.isOverlayShown.value = presence.method === 'offline'
    },
  )
  page.on(bus, 'lanNetWorkUpdate', (isLan: boolean) => {
    lan.follow()
    if (!isLan) void screen.load()
  })

  /** Reports count again once the device has come to rest. */
  function settleLater() {
    const isLatest = settling()
    isSettling = true
    lastReports = []
    cancelSettle()
    cancelSettle = page.after(settleTime, async () => {
      await screen.loadRecord()
      if (isLatest()) isSettling = false
    })
  }

  const panelHost = providePanelHost('device', {
    ...events,
    getDeviceControl(key, request, optimistic, isStored) {
      if (!isOnline()) return
      screen.dropLoads()
      if (!isStored) store.getCurDeviceDetail(optimistic)
      merger.add(key, request)
    },
    async setDeviceControl({ dpControls }) {
      if (!isOnline()) return
      screen.dropLoads()
      if (!globalData.lanEnv) settleLater()
      const failure = await page.loading(transmit({ deviceId, dpControls }))
      toast(failure)
      if (page.isGone) return
      panelHost.isSuccessControl.value = !failure
      if (failure) readBack()
      else if (record.value) store.getCurDeviceDetail(deviceCommand(record.value, dpControls).optimistic)
    },
    setControlSuccess: () => (panelHost.isSuccessControl.value = true),
  })

  return { listen }
}
