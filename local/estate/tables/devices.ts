/** The equipment ledger. */
export const deviceRows: [name: string, serial: string, place: string, address: string][] = [
  ['1号客梯', 'DT-2019-0001', '1栋-1单元', '1栋1单元电梯井'],
  ['生活水泵A', 'SB-2020-0012', '设备用房-水泵房', '地下二层水泵房东侧'],
  ['2号配电柜', 'PD-2018-0007', '设备用房-配电房', '地下一层配电房'],
  ['消防主机', 'XF-2021-0003', '设备用房-消防控制室', '南门消防控制室'],
]

/** Latest values of a device's sensors; a metric without bounds is only shown. */
export const metricRows: {
  /**
   * Written exactly as the name in deviceRows; a device with several metrics has a row for each.
   */
  device: string
  name: string
  value: number
  unit: string
  /**
   * With two entries, the lower limit comes first: 196 V is below 198. As strings they keep their
   * digits, where the number 0.30 would become 0.3.
   */
  bounds: string[]
  isOffline?: boolean
}[] = [
  { device: '生活水泵A', name: '出口压力', value: 0.42, unit: 'MPa', bounds: ['0.30', '0.60'] },
  { device: '生活水泵A', name: '电机温度', value: 86, unit: '℃', bounds: ['80'] },
  { device: '2号配电柜', name: 'A相电压', value: 196, unit: 'V', bounds: ['198', '242'] },
  { device: '2号配电柜', name: '有功电量', value: 18342, unit: 'kWh', bounds: [] },
  { device: '消防主机', name: '备用电源', value: 0, unit: 'V', bounds: ['22', '28'], isOffline: true },
]
