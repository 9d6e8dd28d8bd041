/** Test data that the developer menus send. */
export const placeholder = { a: '1,2,3', b: 2 }

export const orderReference = {
  workOrderNo: 'R20260506000001',
  workOrderStatus: '1',
  workOrderType: '1',
  nodeKey: 3,
}

export const point = {
  pointId: '8a7f2c5e91d04b3fa6c8e1270b59d4f3',
  workOrderNo: 'R20260506000002',
}

export const device = {
  deviceId: '1810000000000000001',
  deviceSn: 'DT-2019-0001',
  regionId: '1805000000000000001',
}

/** A site inspection, with a point in it. */
export const siteInspection = {
  orderNo: 'X20260506000001',
  inspectionPointId: '1826000000000002001',
  projectId: '1800000000000000001',
}

export const maintainDevice = { deviceRecordId: '1826000000000000001' }
export const maintainOrder = { orderNo: 'R20260506000003' }
