import { landlord, ownHouses, wantedHouses } from './plenty'

export interface ProjectRow {
  name: string
  cityCode: string
  cityName: string
  /** Its owners can be registered with the application. */
  isCertified: boolean
  /** What keeps its owners from the service. */
  service?: 'none' | 'expired'
  buildings: string[]
  units: string[]
  floors: number[]
  /** Doors of each floor. */
  doors: string[]
}

const upTo = (count: number) => Array.from({ length: count }, (_, index) => index + 1)

const small = { isCertified: true, units: ['1单元', '2单元'], floors: [1, 2, 3], doors: ['01', '02'] }

/** The first is home to the estate's people; the second is as large as estates get. */
export const projectRows: ProjectRow[] = [
  {
    ...small,
    name: '澜湾花园',
    cityCode: '350200',
    cityName: '厦门市',
    buildings: ['1栋', '2栋', '3栋', '5栋'],
    floors: [1, 2, 3, 6, 9, 12],
  },
  {
    ...small,
    name: '云帆新城',
    cityCode: '350200',
    cityName: '厦门市',
    buildings: upTo(60).map(number => `${number}栋`),
    floors: upTo(30),
    doors: ['01', '02', '03'],
  },
  { ...small, name: '榕荫里', cityCode: '350100', cityName: '福州市', buildings: ['A座', 'B座'] },
  {
    ...small,
    name: '湖畔雅居',
    cityCode: '330100',
    cityName: '杭州市',
    buildings: ['东1幢', '东2幢', '西1幢'],
    service: 'expired',
  },
  {
    ...small,
    name: '南城国际社区（二期）',
    cityCode: '440300',
    cityName: '深圳市',
    buildings: ['1号楼'],
    isCertified: false,
    service: 'none',
  },
]

/** Default beginning of a car's plate, by city code. */
export const platePrefixes: Record<string, string> = {
  110000: '京A',
  310000: '沪A',
  330100: '浙A',
  350100: '闽A',
  350200: '闽D',
  350500: '闽C',
  440100: '粤A',
  440300: '粤B',
}

/** Area → its places. */
export const publicAreas: Record<string, string[]> = {
  中心花园: ['儿童乐园', '健身步道', '喷泉广场'],
  地下车库: ['A区', 'B区', '车库入口'],
  会所: ['游泳池', '阅览室'],
  出入口: ['东门岗亭', '南门岗亭'],
  设备用房: ['配电房', '水泵房', '消防控制室'],
}

/** Who lives where: "1" owner, "2" family member, "3" tenant; a relation is approved unless told otherwise. */
export const householdRows: [name: string, house: string, household: string, audit?: string][] = [
  ...ownHouses.map(house => [landlord, house, '1'] as [string, string, string]),
  ...wantedHouses.map(house => [landlord, house, '1', '1'] as [string, string, string, string]),
  ['林晓梅', '1栋2单元1201', '1'],
  ['林晓梅', '3栋1单元602', '1'],
  ['林晓梅', '5栋1单元901', '2'],
  ['林晓梅', '2栋1单元301', '1', '1'],
  ['张浩然', '1栋2单元1201', '2'],
  ['周子涵', '3栋1单元602', '3'],
  ['吴建平', '1栋1单元902', '1'],
  ['陈思远', '2栋1单元301', '1'],
  ['黄雅琴', '2栋2单元601', '1'],
  ['蔡明辉', '3栋2单元102', '1'],
  ['许静怡', '5栋1单元901', '1'],
  ['郑海波', '5栋2单元1202', '1'],
  ['苏婉清', '1栋1单元201', '1'],
  ['许静怡', '1栋2单元1201', '3', '1'],
  ['蔡明辉', '3栋1单元602', '2', '9'],
  ['林晓梅', 'A座1单元201', '1'],
  ['张浩然', 'A座1单元201', '2', '1'],
]

/** Places for the video intercom where a house has not three; -1 = no limit. */
export const intercomPlaces: Record<string, number> = { '3栋1单元602': 0 }
