/*
 * Expands each project's buildings, units, floors and doors into flat lists of units and houses
 * when the module loads, and builds a separate tree of places for the home project. Each step
 * keeps a link to its parent, from which names and codes are put together. Ids count through the
 * flat lists, so the order of the tables decides them, and a building added to an early project
 * shifts the ids of all houses behind it.
 */
import { makeId } from '../ids'
import { homeProject, projectOf, projects, type Project } from './projects'
import type { Services } from '../services'
import { publicAreas } from '../tables/places'

export interface House {
  houseId: string
  projectId: string
  unitId: string
  buildingName: string
  unitName: string
  houseName: string
  houseCode: string
  /** The whole name. */
  name: string
}

/**
 * Numbers rows from 1 in the order given, across all projects.
 */
const withIds = <Row extends object>(kind: Parameters<typeof makeId>[0], rows: Row[]) =>
  rows.map((row, index) => ({ id: makeId(kind, index + 1), ...row }))

const buildings = withIds(
  'building',
  projects.flatMap(project => project.buildings.map(name => ({ project, name }))),
)

const units = withIds(
  'unit',
  buildings.flatMap(building => building.project.units.map(name => ({ building, name }))),
)

/** A house's code begins with that of its unit, by which its door stations are known. */
const unitCode = ({ id }: { id: string }) => id.slice(-4)

export const unitsOf = (project: Project) =>
  units
    .filter(({ building }) => building.project === project)
    .map(unit => ({ code: unitCode(unit), name: unit.building.name + unit.name }))

/**
 * Goes floor by floor: floors 1 and 2 with doors "01" and "02" give 101, 102, 201, 202.
 */
const doorsOf = ({ floors, doors }: Project) => floors.flatMap(floor => doors.map(door => `${floor}${door}`))

/**
 * The code is the end of the unit's id and the house name filled up to four places: a unit id
 * ending in 0007 and house 602 give 00070602.
 */
export const houses: House[] = units
  .flatMap(unit => doorsOf(unit.building.project).map(houseName => ({ unit, houseName })))
  .map(({ unit, houseName }, index) => ({
    houseId: makeId('house', index + 1),
    projectId: unit.building.project.projectId,
    unitId: unit.id,
    buildingName: unit.building.name,
    unitName: unit.name,
    houseName,
    houseCode: unitCode(unit) + houseName.padStart(4, '0'),
    name: unit.building.name + unit.name + houseName,
  }))

/** By their whole names; when several projects have one, the house of the first. */
export const housesByName = new Map(houses.toReversed().map(house => [house.name, house]))

/**
 * Where two projects share a whole name, this leads to the house of the first; the other one can
 * only be told by its houseId.
 */
export function houseNamed(name: string): House {
  const house = housesByName.get(name)
  if (!house) throw new Error(`There is no house "${name}"`)
  return house
}

/**
 * All optional, so that records lacking some of these fields can go through asRow and asRecord
 * too.
 */
interface Named {
  buildingName?: string
  unitName?: string
  houseName?: string
  currentHouseName?: string
}

/** A list tells a house by its parts. */
export const asRow = <Record extends Named>({ currentHouseName: _, ...row }: Record) => row

/** A record by itself tells the whole name. */
export const asRecord = <Record extends Named>({
  buildingName: _building,
  unitName: _unit,
  houseName: _house,
  ...record
}: Record) => record

/**
 * The type is 1 for public areas and the places in them, 2 for buildings and 3 for units.
 */
export interface Position {
  id: string
  name: string
  type: number
  children?: Position[]
}

/**
 * Shared by the whole tree, so ids depend on the order in which positions are made. Children are
 * arguments and are made before their parent: an area with two places gets number 3, its places 1
 * and 2.
 */
let regions = 0
const position = (name: string, type: number, children?: Position[]): Position => ({
  id: makeId('region', ++regions),
  name,
  type,
  ...(children && { children }),
})

/** The public areas and the building frame, down to the units. */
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
    children: homeProject.buildings.map(building =>
      position(
        building,
        2,
        homeProject.units.map(unit => position(unit, 3)),
      ),
    ),
  },
]

/** The node whose names from the area or building down, joined by "-", are the path. */
export function positionAt(path: string): Position {
  const walk = (nodes: Position[], names: string[]): Position | undefined => {
    // Each step matches one name and goes down with the rest. A name that is not found continues
    // with an empty list and so ends in undefined.
    const node = nodes.find(({ name }) => name === names[0])
    return names.length > 1 ? walk(node?.children ?? [], names.slice(1)) : node
  }
  // The search starts below the two roots, so a path begins with an area or a building and never
  // with a root's name.
  const found = walk(
    positions.flatMap(({ children }) => children ?? []),
    path.split('-'),
  )
  if (!found) throw new Error(`There is no place "${path}"`)
  return found
}

/**
 * The parent id in the second route may be that of a building or of a unit. Units and houses are
 * both searched, and the list that does not match adds nothing.
 */
export const houseServices: Services = {
  'GET /pmd/frame/groupFrame': call =>
    buildings
      .filter(({ project }) => project === projectOf(call))
      .map(({ id, name }) => ({ groupFrameName: name, substratumGroupId: id })),

  'GET /pmd/frame/list/puid/:parentId': ({ params }) => [
    ...units
      .filter(({ building }) => building.id === params.parentId)
      .map(({ id, name }) => ({ entityId: id, entityName: name })),
    ...houses
      .filter(({ unitId }) => unitId === params.parentId)
      .map(({ houseId, houseName }) => ({ entityId: houseId, entityName: houseName })),
  ],

  'POST /pmd/app/work/getTree': () => positions,
}
