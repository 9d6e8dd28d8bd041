import { bus } from '@platform/bus'
import { usePage } from '@platform/page'
import { globalData } from '@home/config/environment'
import { coapStore, knownGateways, searchGateways } from '@home/store/coap'
import { mainStore } from '@home/store/main'
import type { OnlineState } from '@home/store/types'
import { coapGetDevList, gatewayAddress } from '@home/utils/coap/coap'
import { sleep } from '@home/utils/methods'
import type { CoapReply } from '@home/utils/plugins'

const firstAnswers = 3000

const asState = (isOnline: unknown): OnlineState => (isOnline ? 'online' : 'offline')

/** The family's gateways on the home network, and what they know of its devices. */
export function useHomeLan(setState: (deviceId: string, state: OnlineState) => void) {
  const store = mainStore()
  const observer = coapStore()
  const page = usePage()

  /** Asks one gateway after another, and gives every device of the family the state that they tell. */
  async function readStates() {
    const states = new Map<string, OnlineState>()
    for (const { host } of knownGateways()) {
      const { isSuccess, payload } = await coapGetDevList(`${gatewayAddress(host)}/iot/getDevList`)
      const list = isSuccess && payload?.params?.list
      // One gateway's nonsense doesn't hide what the others tell.
      if (Array.isArray(list))
        for (const device of list) if (device) states.set(String(device.did), asState(device.online))
    }
    if (!globalData.lanEnv) return
    for (const { deviceId } of store.curAllDeviceData) setState(deviceId, states.get(deviceId) ?? 'offline')
  }

  function observe(isOn: boolean) {
    if (isOn && observer.caopObserver) return
    observer.updateObserverState(isOn)
    void observer.lanObserverDev(isOn)
  }

  page.on(bus, 'appOnShow', (isShown: boolean) => globalData.lanEnv && observe(isShown))
  page.on(bus, 'sendCoapOnlineMsg', ({ isSuccess, payload }: CoapReply) => {
    if (isSuccess && payload?.did) setState(String(payload.did), asState(payload.params?.online))
  })
  searchGateways()

  return {
    /** Learns the devices' states from the gateways, and then hears of every change. */
    async follow() {
      await readStates()
      searchGateways()
      await sleep(firstAnswers)
      if (!globalData.lanEnv) return
      await readStates()
      observe(true)
    },
  }
}
