/** What every summary counts: all of it, and what of it was abnormal. */
export const countPairs = [
  { name: '设备房', all: 'spaceCount', abnormal: 'spaceAbnormalCount' },
  { name: '巡检点位', all: 'pointCount', abnormal: 'pointAbnormalCount' },
  { name: '设备设施工单', all: 'orderCount', abnormal: 'orderAbnormalCount' },
] as const
