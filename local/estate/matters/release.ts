import type { Services } from '../services'

export const goodsTypes = ['家具', '家电', '建筑材料', '装修垃圾', '其他'].map((label, index) => ({
  value: String(index + 1),
  label,
}))

export const releaseServices: Services = {
  'GET /pmd/projectItemAudit/getDict': () => goodsTypes,
}
