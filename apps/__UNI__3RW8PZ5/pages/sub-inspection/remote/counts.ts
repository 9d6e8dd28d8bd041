import type { InspectionCounts } from '../../../common/api/equipment/remote-inspection'

interface CountPair {
  name: string
  all: (counts: InspectionCounts) => number
  abnormal: (counts: InspectionCounts) => number
}

/** What every summary counts: all of it, and what of it was abnormal. */
export const countPairs: CountPair[] = [
  {
    name: '设备房',
    all: ({ spaceCount = 0 }) => spaceCount,
    abnormal: ({ spaceAbnormalCount = 0 }) => spaceAbnormalCount,
  },
  {
    name: '巡检点位',
    all: ({ pointCount = 0 }) => pointCount,
    abnormal: ({ pointAbnormalCount = 0 }) => pointAbnormalCount,
  },
  {
    name: '设备设施工单',
    all: ({ orderCount = 0 }) => orderCount,
    abnormal: ({ orderAbnormalCount = 0 }) => orderAbnormalCount,
  },
]
