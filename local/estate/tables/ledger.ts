/** What the ledger says of a device besides its name and place. */
export interface DeviceKind {
  typeName: string
  /** "1" in order, "2" offline, "3" with an alarm. */
  status: string
  brand: string
  model: string
  company: string
  /** 2 = a part of the building: it has a brand and is scrapped one day. */
  subsystemType: number
  scrapDate?: string
  deviceDesc?: string
}

/** Device → its kind. */
export const deviceKinds: Record<string, DeviceKind> = {
  '1号客梯': {
    typeName: '电梯',
    status: '1',
    brand: '1050kg 1.75m/s',
    model: '恒升',
    company: '恒升电梯有限公司',
    subsystemType: 2,
    scrapDate: '2034-06-30 00:00:00',
    deviceDesc: '每月15日维保，维保时请提前张贴通知。',
  },
  生活水泵A: {
    typeName: '给排水',
    status: '3',
    brand: 'DL-65-12',
    model: '清源',
    company: '清源泵业有限公司',
    subsystemType: 1,
  },
  '2号配电柜': {
    typeName: '供配电',
    status: '3',
    brand: 'GGD-400',
    model: '长光',
    company: '长光电气有限公司',
    subsystemType: 1,
  },
  消防主机: {
    typeName: '消防',
    status: '2',
    brand: 'JB-QG-5000',
    model: '安泰',
    company: '安泰消防设备有限公司',
    subsystemType: 1,
  },
}

/** Equipment room of the first project → its cameras, with what they see; one without a photo is offline. */
export const roomCameras: Record<string, [serial: string, photo?: string][]> = {
  配电房: [['SXT-0101', 'cabinet'], ['SXT-0102']],
  水泵房: [
    ['SXT-0201', 'pump'],
    ['SXT-0202', 'pipe'],
  ],
  消防控制室: [['SXT-0301']],
}

/** How the equipment of the large project is made up. */
export const largeRoomCount = 100
export const largeRoomDevices = 50
export const largeRoomKinds: [room: string, device: string, kind: string, photo: string][] = [
  ['配电间', '配电柜', '2号配电柜', 'cabinet'],
  ['水泵间', '水泵', '生活水泵A', 'pump'],
  ['消防间', '消防主机', '消防主机', 'alarm'],
]
