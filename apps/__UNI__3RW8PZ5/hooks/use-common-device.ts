import { ref } from 'vue'
import { useCommonDeviceStore, type CommonDevice, type CommonDeviceEntry } from '../store/common-device'
import { useMainStore } from '../store/main'

/** The devices that the present user opens most in the present project. */
export function useCommonDevice() {
  const store = useCommonDeviceStore()
  const session = useMainStore()
  const commonDeviceList = ref<CommonDeviceEntry[]>([])
  const key = () => `${session.userId}-${session.projectId}`

  function commonDeviceQuery() {
    commonDeviceList.value = store.device[key()]?.sort((a, b) => b.useNumber - a.useNumber) ?? []
  }

  return {
    commonDeviceList,
    commonDeviceQuery,
    /** Counts one use. */
    commonDeviceAdd(device: CommonDevice) {
      store.addCommonDevice(key(), device)
      commonDeviceQuery()
    },
  }
}
