import { dayOf } from '@platform/dates'
import type { DeviceLedgerDetail, FacilitySpaceRecord } from '@estate/common/api/equipment/ledger'
import type { Row } from '@estate/components/record/rows'

/** Region and place in it, or what is known of the two. */
const place = (...parts: (string | undefined)[]) => parts.filter(part => part).join('-')

export const deviceRows = ({ subsystemType }: DeviceLedgerDetail): Row<DeviceLedgerDetail>[] => [
  ['设备分类', device => device.typeName],
  ['设备SN', device => device.sn],
  ['设施空间', device => device.facilitySpaceName],
  ['所在位置', device => place(device.nodeAddress, device.address)],
  ['规格型号', device => device.brand],
  ...((Number(subsystemType) === 2
    ? [
        ['品牌', device => device.model],
        ['报废日期', device => dayOf(device.scrapDate)],
      ]
    : [['设备厂家', device => device.company]]) as Row<DeviceLedgerDetail>[]),
  ['备注', device => device.deviceDesc],
]

export const spaceRows: Row<FacilitySpaceRecord>[] = [
  ['设施空间类型', space => space.spaceTypeName],
  ['设施空间编码', space => space.spaceCode],
  ['空间位置', space => place(space.regionName, space.detailedLocation)],
  ['备注', space => space.spaceDesc],
]
