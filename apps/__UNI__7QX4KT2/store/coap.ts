import { defineStore } from 'pinia'
import { bus } from '@platform/bus'
import { coapDiscover, coapSubscribe, coapUnsubscribe, gatewayAddress } from '../utils/coap/coap'
import { sleep } from '../utils/methods'
import { mainStore } from './main'

/** The gateways of the current family that have answered on the home network. */
export function knownGateways() {
  const { localNetdeviceList, curAllDeviceData } = mainStore()
  return Object.values(localNetdeviceList).filter(({ uuid }) =>
    curAllDeviceData.some(device => String(device.deviceType) === '0' && device.deviceUuid === uuid),
  )
}

const searchTime = 5000

/** Searches the home network for gateways; the store remembers every answer. */
export function searchGateways() {
  coapDiscover(searchTime, answer => answer.isSuccess && mainStore().getLocalSearchDeviceList(answer))
}

/** Starts or ends the observation of a resource on every known gateway, one after another. */
async function observe(isOn: boolean, path: string, event: string) {
  const gateways = knownGateways()
  for (const { host } of gateways) {
    const url = gatewayAddress(host) + path
    if (!isOn) coapUnsubscribe(url)
    else coapSubscribe(url, reply => reply.isSuccess && reply.payload?.did && bus.emit(event, reply))
    await sleep(800)
  }
  return gateways.length > 0
}

/** What the gateways report on the home network. */
export const coapStore = defineStore('coap', {
  state: () => ({
    /** The reports are meant to be observed. */
    caopObserver: false,
  }),
  actions: {
    updateObserverState(isOn: boolean) {
      this.caopObserver = isOn
    },
    async lanObserverDev(isOn: boolean) {
      if (!(await observe(isOn, '/iot/report', 'sendCoapMsg'))) this.caopObserver = false
    },
    async dealDevLanReport(isOn: boolean) {
      if (!(await observe(isOn, '/iot/online', 'sendCoapOnlineMsg'))) this.caopObserver = false
    },
    setInitCoapStore() {
      this.caopObserver = false
    },
  },
})
