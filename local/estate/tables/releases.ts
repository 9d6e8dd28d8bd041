import { landlord, plenty, someHouse } from './plenty'

export interface ReleaseSeed {
  owner: string
  house: string
  /** "0" waits, "1" passed, "9" refused. */
  status: string
  /** "1" out, "2" in. */
  openType: string
  itemType: string
  itemDesc: string
  /** Days from now. */
  days: number
  plateNumber?: string
  auditor?: string
  reason?: string
  hasPicture?: boolean
}

/** Newest first. */
export const releaseRows: ReleaseSeed[] = [
  {
    owner: '林晓梅',
    house: '1栋2单元1201',
    status: '0',
    openType: '1',
    itemType: '1',
    itemDesc: '旧沙发一套\n茶几一个',
    days: 1,
    plateNumber: '闽D12345',
    hasPicture: true,
  },
  {
    owner: '吴建平',
    house: '1栋1单元902',
    status: '0',
    openType: '2',
    itemType: '1',
    itemDesc: '木地板二十箱',
    days: 0,
  },
  {
    owner: '林晓梅',
    house: '1栋2单元1201',
    status: '1',
    openType: '2',
    itemType: '99',
    itemDesc: '钢琴',
    days: 0,
    auditor: '吴敏',
  },
  {
    owner: '林晓梅',
    house: '1栋2单元1201',
    status: '9',
    openType: '1',
    itemType: '99',
    itemDesc: '公共区域花架',
    days: -6,
    auditor: '吴敏',
    reason: '该物品属于公共设施',
  },
  ...['0', '1', '9'].flatMap(status =>
    plenty(index => ({
      owner: landlord,
      house: someHouse(index),
      status,
      openType: String((index % 2) + 1),
      itemType: index % 3 ? '99' : '1',
      itemDesc: `出租房家具第${index + 1}批`,
      days: -7 - index,
      ...(status !== '0' && { auditor: '吴敏' }),
      ...(status === '9' && { reason: '请注明件数' }),
    })),
  ),
]
