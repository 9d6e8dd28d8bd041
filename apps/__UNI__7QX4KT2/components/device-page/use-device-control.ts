import { bus } from '@platform/bus'
import { toast } from '@platform/toast'
import { globalData } from '@home/config/environment'
import type { DpControls } from '@home/store/types'
import { deviceTarget, type ControlTarget } from '../device-control/control-target'
import { applyReport, updateDevice } from '../device-control/device-record'
import { onDevicePresence } from '../device-control/on-device-presence'
import { onDeviceReport } from '../device-control/on-device-report'
import type { DeviceReport } from '../device-control/reports'
import { useControl } from '../device-control/use-control'
import { useLanPoll } from '../device-control/use-lan-poll'
import type { PanelEvents } from '../device-control/use-panel'
import type { DeviceScreen } from './use-device-screen'

const settleTime = 2500
const reportsKept = 20

/**
 * Lets the panels of a device page command the device, and the device change the record on screen. `events` is
 * what else the page does for its panels.
 */
export function useDeviceControl(screen: DeviceScreen, events: PanelEvents) {
  const { page, deviceId } = screen
  const device = deviceTarget(deviceId)
  const followLan = useLanPoll(deviceId)
  /** What the device said last: a record that was on its way meanwhile may not know it. */
  let lastReports: DeviceReport[] = []
  /** After a command the device passes through old values: it is heard again when its record is read back. */
  let isSettling = false
  let cancelSettle = () => {}
  const sending = page.latest()

  const reports = onDeviceReport(deviceId, report => {
    if (isSettling) return
    lastReports = [...lastReports, report].slice(-reportsKept)
    applyReport(deviceId, report)
  })

  const target: ControlTarget = {
    ...device,
    send(values) {
      settle()
      return device.send(values)
    },
  }

  const { panelHost, reload } = useControl({
    detailType: 'device',
    target,
    mergeTime: 1000,
    quietTime: 5000,
    dropLoads: screen.dropLoads,
    reload() {
      isSettling = false
      return globalData.lanEnv ? followLan() : screen.load()
    },
    events: {
      ...events,
      setDeviceControl: sendAtOnce,
      setControlSuccess: () => (panelHost.isSuccessControl.value = true),
    },
  })

  async function sendAtOnce(values: DpControls) {
    if (!device.isOnline()) return
    screen.dropLoads()
    settle()
    cancelSettle()
    cancelSettle = page.after(settleTime, readBack)
    const isLatest = sending()
    const failure = await page.loading(device.send(values))
    toast(failure)
    if (!isLatest()) return
    panelHost.isSuccessControl.value = !failure
    if (failure) void reload()
  }

  /** On the home network every report counts. */
  function settle() {
    isSettling = !globalData.lanEnv
    lastReports = []
  }

  async function readBack() {
    isSettling = false
    if (await screen.loadRecord()) addReports()
  }

  function addReports() {
    if (!globalData.lanEnv) lastReports.forEach(report => applyReport(deviceId, report))
  }

  const presence = onDevicePresence(deviceId, state => {
    updateDevice(deviceId, detail => ({ ...detail, state }))
    screen.isOverlayShown.value = state === 'offline'
  })
  page.on(bus, 'lanNetWorkUpdate', followLan)

  return {
    /** Call when the record has been loaded. */
    async recordLoaded() {
      isSettling = false
      addReports()
      presence.listen()
      // What the device said before it was heard only its record knows.
      if ((await reports.listen()) && !isSettling) await readBack()
    },
  }
}
