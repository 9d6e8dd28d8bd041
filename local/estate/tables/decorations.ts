import { landlord, plenty, someHouse } from './plenty'

export interface DecorationSeed {
  owner: string
  house: string
  /** 0 under review, 2 refused, 3 withdrawn, 4 deposit unpaid, 5 deposit paid. */
  status: number
  /** "1" by a company, "2" by the owner. */
  decorationType?: string
  content: string
  /** Days from now until the works begin, and how many they take. */
  begins: number
  days: number
  reason?: string
  /** A delay that is asked for: 0 under review, 1 passed, 2 refused, 3 withdrawn. */
  delay?: number
  /** The acceptance of the works: 0 under review, 2 refused, 3 withdrawn, 6 passed, 7 deposit refunded. */
  acceptance?: number
}

/** Newest first. */
export const decorationRows: DecorationSeed[] = [
  { owner: '林晓梅', house: '1栋2单元1201', status: 0, content: '厨房与卫生间翻新', begins: 10, days: 45 },
  { owner: '吴建平', house: '1栋1单元902', status: 4, content: '全屋刷漆、更换地板', begins: 5, days: 60 },
  {
    owner: '黄雅琴',
    house: '2栋2单元601',
    status: 5,
    content: '拆除非承重隔墙，水电改造',
    begins: -40,
    days: 45,
    delay: 0,
  },
  {
    owner: '蔡明辉',
    house: '3栋2单元102',
    status: 5,
    content: '阳台封闭',
    begins: -80,
    days: 30,
    decorationType: '2',
    acceptance: 0,
  },
  {
    owner: '许静怡',
    house: '5栋1单元901',
    status: 2,
    content: '拆改承重墙',
    begins: 3,
    days: 30,
    reason: '承重墙不得拆改，请调整方案',
  },
  {
    owner: '郑海波',
    house: '5栋2单元1202',
    status: 5,
    content: '全屋装修',
    begins: -200,
    days: 90,
    delay: 1,
    acceptance: 6,
  },
  ...[
    { status: 0 },
    { status: 2, reason: '请补充施工图' },
    { status: 4 },
    { status: 5 },
    ...[0, 1, 2, 3].map(delay => ({ status: 5, delay })),
    ...[0, 2, 6, 7].map(acceptance => ({ status: 5, acceptance })),
  ].flatMap(progress =>
    plenty(index => ({
      owner: landlord,
      house: someHouse(index),
      content: '出租前翻新',
      begins: -220 - index,
      days: 30,
      ...progress,
    })),
  ),
]

/** Status → what the history says of it. */
export const stepTexts: Record<number, string> = {
  0: '提交装修申请',
  2: '审核不通过',
  3: '撤回申请',
  4: '审核通过，待缴纳保证金',
  5: '保证金已缴纳',
}
export const delayTexts: Record<number, string> = {
  0: '提交延期申请',
  1: '延期申请通过',
  2: '延期申请不通过',
  3: '撤回延期申请',
}
export const acceptanceTexts: Record<number, string> = {
  0: '提交验收申请',
  2: '验收不通过',
  3: '撤回验收申请',
  6: '验收通过，待退还保证金',
  7: '保证金已退还',
}
