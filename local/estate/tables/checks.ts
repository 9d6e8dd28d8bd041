/** The points of a route, and what is looked at there. A point in an equipment room is a facility. */
export const pointRows: { name: string; isFacility?: boolean; items: string[] }[] = [
  { name: '东门岗亭', items: ['道闸起落正常', '照明完好', '消防器材在位'] },
  { name: '地下车库A区', items: ['地面无积水', '应急灯完好', '通道无堵塞'] },
  { name: '配电房', isFacility: true, items: ['温度正常', '门锁完好', '无异味异响'] },
  { name: '水泵房', isFacility: true, items: ['压力表读数正常', '无渗漏', '排水通畅'] },
]
