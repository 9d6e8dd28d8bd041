import { defineStore } from 'pinia'
import { toRefs } from 'vue'
import { persisted } from './persisted'

/** A door monitor as its pages know it. */
export interface CommonDevice {
  deviceId: string
  sn: string
  deviceName: string
  deviceAlias?: string
  /** "trtc" = can be reached by a video call. */
  localDeviceType?: string
  localRoomNo?: string
  [field: string]: unknown
}

export interface CommonDeviceEntry extends CommonDevice {
  useNumber: number
}

/** The devices that a user has opened in a project, and how often. */
export const useCommonDeviceStore = defineStore('commonDeviceStore', () => {
  const state = persisted('commonDeviceStore', { device: {} as Record<string, CommonDeviceEntry[]> })

  return {
    ...toRefs(state),
    addCommonDevice(key: string, device?: CommonDevice) {
      if (!device?.deviceId) return
      const list = (state.device[key] ??= [])
      const entry = list.find(({ sn }) => sn === device.sn)
      if (!entry) {
        list.push({ ...device, useNumber: 1 })
        return
      }
      entry.useNumber = (entry.useNumber ?? 0) + 1
      entry.deviceName = device.deviceName
      entry.deviceAlias = device.deviceAlias
      // The user may have got a house behind this door since.
      entry.localRoomNo = device.localRoomNo || entry.localRoomNo
    },
  }
})
