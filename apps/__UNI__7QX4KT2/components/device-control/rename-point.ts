import { updateDataPointName } from '@home/api/device'
import type { DataPoint } from '@home/store/types'
import { tellResult } from '@home/utils/make-change'
import { saveName } from '../cus-popup-dialog/ask'
import { labelOf } from './data-point'
import { updateDevice } from './device-record'

/** Asks for the user's own name of a data point, such as one switch of a panel, and puts it into the record. */
export function renamePoint(deviceId: string, point: DataPoint, comfirmBtnText = '确定') {
  const { dpid, property, propertyName } = point
  const save = async (propertyAnotherName: string) => {
    const answer = await updateDataPointName({ deviceId, property, propertyName, propertyAnotherName })
    if (!tellResult(answer)) return false
    updateDevice(deviceId, detail => ({
      ...detail,
      dpDetailBO: detail.dpDetailBO?.map(other =>
        other.dpid === dpid ? { ...other, propertyAnotherName } : other,
      ),
    }))
    return true
  }
  return saveName(labelOf(point), save, { maxlength: 20, comfirmBtnText })
}
