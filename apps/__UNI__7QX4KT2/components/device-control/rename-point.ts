import { toast } from '@platform/toast'
import { failureText } from '../../api/call'
import { updateDataPointName } from '../../api/device'
import type { DataPoint } from '../../store/types'
import { askName } from '../cus-popup-dialog/ask'
import { labelOf } from './data-point'
import { updateDevice } from './device-record'

/** Asks for the user's own name of a data point, such as one switch of a panel, and puts it into the record. */
export async function renamePoint(deviceId: string, point: DataPoint, comfirmBtnText = '确定') {
  const { dpid, property, propertyName } = point
  const propertyAnotherName = await askName(labelOf(point), { maxlength: 20, comfirmBtnText })
  if (!propertyAnotherName) return
  const answer = await updateDataPointName({ deviceId, property, propertyName, propertyAnotherName })
  if (!answer.success) return toast(failureText(answer))
  updateDevice(deviceId, detail => ({
    ...detail,
    dpDetailBO: detail.dpDetailBO?.map(other =>
      other.dpid === dpid ? { ...other, propertyAnotherName } : other,
    ),
  }))
}
