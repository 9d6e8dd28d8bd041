import { landlord, plenty } from './plenty'

/** Billing rules of the home project's car park: "1" = free. */
export const ruleRows: [name: string, type: string, monthlyRent: number][] = [
  ['业主免费车', '1', 0],
  ['公共车位月卡', '0', 300],
  ['产权车位管理费', '0', 80],
  ['一位多车', '2', 150],
]

export const laneNames = ['东门入口', '东门出口', '南门入口', '南门出口']

/** Region → its places: "1" owned, "2" rented, with whoever has it. Regions without places are public. */
export const regionRows: Record<string, [name: string, relType: '1' | '2', holder: string][]> = {
  地面公共区: [],
  地下一层A区: [
    ['A-001', '1', '林晓梅'],
    ['A-002', '1', '林晓梅'],
    ['A-003', '2', '周子涵'],
    ['A-004', '1', '吴建平'],
  ],
  地下一层B区: [
    ['B-011', '2', '林晓梅'],
    ['B-012', '2', '黄雅琴'],
  ],
  地下一层C区: plenty(index => [`C-${101 + index}`, '1', landlord]),
}

export interface CarSeed {
  plate: string
  owner: string
  /** 1 under review, 2 registered, 3 expired, 4 awaiting payment, 9 refused. */
  status: number
  /** Its region, and its place unless it is public. */
  region: string
  place?: string
  rule: string
  /** Days from now until its registration ends. */
  daysLeft: number
  auditRemark?: string
}

export const carRows: CarSeed[] = [
  {
    plate: '闽D8K520',
    owner: '林晓梅',
    status: 2,
    region: '地下一层A区',
    place: 'A-001',
    rule: '产权车位管理费',
    daysLeft: 120,
  },
  {
    plate: '闽DD66880',
    owner: '林晓梅',
    status: 1,
    region: '地面公共区',
    rule: '公共车位月卡',
    daysLeft: 30,
  },
  {
    plate: '闽D3M917',
    owner: '林晓梅',
    status: 3,
    region: '地下一层B区',
    place: 'B-011',
    rule: '公共车位月卡',
    daysLeft: -12,
  },
  {
    plate: '闽A77K21',
    owner: '林晓梅',
    status: 9,
    region: '地面公共区',
    rule: '公共车位月卡',
    daysLeft: 30,
    auditRemark: '行驶证照片与车牌不符',
  },
  {
    plate: '闽D5T008',
    owner: '周子涵',
    status: 2,
    region: '地下一层A区',
    place: 'A-003',
    rule: '公共车位月卡',
    daysLeft: 8,
  },
  {
    plate: '闽DF10086',
    owner: '吴建平',
    status: 1,
    region: '地下一层A区',
    place: 'A-004',
    rule: '产权车位管理费',
    daysLeft: 365,
  },
  ...[
    { status: 2, region: '地下一层C区', rule: '产权车位管理费', daysLeft: 90 },
    { status: 1, region: '地面公共区', rule: '公共车位月卡', daysLeft: 30 },
    { status: 9, region: '地面公共区', rule: '公共车位月卡', daysLeft: 30, auditRemark: '请补充行驶证' },
  ].flatMap(car =>
    plenty(index => ({
      ...car,
      plate: `闽D${car.status}H${101 + index}`,
      owner: landlord,
      ...(car.status === 2 && { place: `C-${101 + index}` }),
    })),
  ),
]
