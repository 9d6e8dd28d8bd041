/** The tabs over one's own repairs, for owners and staff. */
export const repairTabs = [
  { name: '处理中', status: 'PROCESSING' },
  { name: '待处理', status: 'UNPROCESSED' },
  { name: '已完成', status: 'DONE' },
  { name: '全部', status: 'ALL' },
]
