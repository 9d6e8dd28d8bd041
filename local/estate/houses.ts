import { makeId } from './ids'
import { personNamed } from './people'
import { page, type Services } from './services'
import { buildings, doors, floors, householdRows, project, publicAreas, units } from './tables/places'

export interface Position {
  id: string
  name: string
  type: number
  children?: Position[]
}

export const projectId = makeId('project', project.number)

export const houses = buildings
  .flatMap(buildingName => units.map(unitName => ({ buildingName, unitName })))
  .flatMap(unit => floors.flatMap(floor => doors.map(door => ({ ...unit, houseName: `${floor}${door}` }))))
  .map((house, index) => ({
    houseId: makeId('house', index + 1),
    ...house,
    name: house.buildingName + house.unitName + house.houseName,
  }))

const households = householdRows.map(([name, houseName, householdType, auditStatus = '2']) => {
  const house = houses.find(({ name }) => name === houseName)
  if (!house) throw new Error(`There is no house "${houseName}"`)
  return { person: personNamed(name), householdType, auditStatus, house }
})

let regions = 0
const position = (name: string, type: number, children?: Position[]): Position => ({
  id: makeId('region', ++regions),
  name,
  type,
  ...(children && { children }),
})

/** The public areas and the building frame, down to the houses. */
export const positions: Position[] = [
  {
    id: 'regionRoot',
    name: '公共区域',
    type: 1,
    children: Object.entries(publicAreas).map(([area, places]) =>
      position(
        area,
        1,
        places.map(place => position(place, 1)),
      ),
    ),
  },
  {
    id: 'frameRoot',
    name: '楼栋',
    type: 2,
    children: buildings.map(building =>
      position(
        building,
        2,
        units.map(unit => position(unit, 3)),
      ),
    ),
  },
]

/** The node whose names from the area or building down, joined by "-", are the path. */
export function positionAt(path: string): Position {
  const walk = (nodes: Position[], names: string[]): Position | undefined => {
    const node = nodes.find(({ name }) => name === names[0])
    return names.length > 1 ? walk(node?.children ?? [], names.slice(1)) : node
  }
  const found = walk(
    positions.flatMap(({ children }) => children ?? []),
    path.split('-'),
  )
  if (!found) throw new Error(`There is no place "${path}"`)
  return found
}

export const houseServices: Services = {
  'GET /pmd/house/page': ({ user, query }) =>
    page(
      households
        .filter(({ person }) => person === user)
        .filter(({ auditStatus }) => !query.status || auditStatus === query.status)
        .map(({ house, householdType, auditStatus }) => ({ ...house, householdType, auditStatus })),
      query,
    ),

  'GET /pmd/projectHouseDecorationAudit/owner/decorationApplyView': ({ user }) => ({
    houseList: households
      .filter(({ person, householdType, auditStatus }) => {
        return person === user && householdType === '1' && auditStatus === '2'
      })
      .map(({ house }) => ({ houseId: house.houseId, blockHouseName: house.name })),
  }),

  'POST /pmd/app/work/getTree': () => positions,
}
