export interface PointRow {
  name: string
  place: string
  /** "1" by the point's code, "2" at the device with the name, "3" not at all. */
  signType: '1' | '2' | '3'
  device?: string
  /** It lies in an equipment room. */
  isFacility?: boolean
  items: string[]
}

/** The stops of a round. */
export const pointRows: PointRow[] = [
  {
    name: '东门岗亭',
    place: '东门',
    signType: '3',
    items: ['道闸起落正常', '照明完好', '消防器材在位'],
  },
  {
    name: '地下车库A区',
    place: '地下车库-A区',
    signType: '1',
    items: ['地面无积水', '应急灯完好', '通道无堵塞'],
  },
  {
    name: '配电房',
    place: '设备用房-配电房',
    signType: '2',
    device: '配电房门禁',
    isFacility: true,
    items: ['温度正常', '门锁完好', '无异味异响'],
  },
  {
    name: '水泵房',
    place: '设备用房-水泵房',
    signType: '1',
    isFacility: true,
    items: ['压力表读数正常', '无渗漏', '排水通畅'],
  },
  { name: '1栋大堂', place: '1栋', signType: '1', items: ['门禁正常', '地面干燥'] },
  {
    name: '1栋天台',
    place: '1栋-天台',
    signType: '2',
    device: '1栋天台门禁',
    items: ['天台门已锁', '无堆放物'],
  },
  { name: '中心花园', place: '中心花园', signType: '3', items: ['步道照明完好', '儿童设施稳固'] },
  {
    name: '消防控制室',
    place: '设备用房-消防控制室',
    signType: '1',
    isFacility: true,
    items: ['主机无告警', '值班记录完整'],
  },
  { name: '北门围墙', place: '北门', signType: '3', items: ['围墙无破损', '红外对射正常'] },
  { name: '垃圾分类点', place: '西门', signType: '1', items: ['桶盖关闭', '周边清洁'] },
]

/** Devices at which staff sign in with their card or face. */
export const signDevices = ['配电房门禁', '1栋天台门禁']

/** Rounds whose points come one after the other. */
export const orderedRounds = ['夜间巡更', '配电房巡检']

/** A round that visits far more points than any other. */
export const longRound = '全区巡更'
export const longRoundLength = 300

/** What has to be recorded at a point in order and at one with a problem: 1 = required, 2 = not. */
const evidence = {
  normalTakeDesc: 2,
  normalTakePhoto: 2,
  normalTakeVideo: 2,
  expTakeDesc: 1,
  expTakePhoto: 1,
  expTakeVideo: 2,
}
export const evidenceRows = { patrol: evidence, inspect: { ...evidence, expTakePhoto: 2 } }
