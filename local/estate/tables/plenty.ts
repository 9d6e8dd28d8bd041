import { givenNames, surnames } from './people'

/** Somebody with so much of everything that every list of it has several pages. */
export const landlord = '高远'

/** Two pages of rows, and one row more. */
export const plenty = <Row>(make: (index: number) => Row): Row[] =>
  Array.from({ length: 41 }, (_, index) => make(index))

const families = Object.values(surnames).join('')

export const someName = (index: number) =>
  families[(index * 7) % families.length]! + givenNames[index % givenNames.length]

const housesOf = (building: string) =>
  ['1单元', '2单元'].flatMap(unit =>
    [1, 2, 3, 6, 9, 12].flatMap(floor => ['01', '02'].map(door => `${building}${unit}${floor}${door}`)),
  )

/** Where others live. */
const taken = ['5栋1单元901', '5栋2单元1202', '3栋1单元602', '3栋2单元102']
const free = (building: string) => housesOf(building).filter(house => !taken.includes(house))

/** What the landlord owns, and for what they have applied. */
export const [ownHouses, wantedHouses] = [free('5栋'), free('3栋')]
export const someHouse = (index: number) => ownHouses[index % ownHouses.length]!
