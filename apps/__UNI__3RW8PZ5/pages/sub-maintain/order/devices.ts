import type { MaintainDevice, MaintainOrder } from '@estate/common/api/equipment/maintenance'
import { hasStatus } from '@estate/components/equipment/order'
import type { RouteCount } from '@estate/components/route/route-point'

export const isDone = ({ status }: MaintainDevice) => Number(status) === 2

/** An order without devices has nothing left to do. */
export const isMaintained = ({
  maintenanceDeviceDetailVoList: devices = [],
}: Pick<MaintainOrder, 'maintenanceDeviceDetailVoList'>) => devices.every(isDone)

/** The figures over the devices: what is left, or what was done in all. */
export function countsOf(order: MaintainOrder): RouteCount[] {
  const { completeCount, incompleteCount, maintenanceItemCount } = order
  return hasStatus(99)(order)
    ? [
        { name: '已保养设备', value: completeCount },
        { name: '保养项', value: maintenanceItemCount },
      ]
    : [
        { name: '应保养设备', value: completeCount + incompleteCount },
        { name: '未保养设备', value: incompleteCount, isError: true },
      ]
}
