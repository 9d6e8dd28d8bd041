import { initialOf } from '@platform/pinyin'
import type { Staff } from '@estate/common/api/staff/staff'

/** The staff of one department. */
export interface StaffGroup {
  /** The department's name as JSON text. */
  id: string
  name: string
  list: (Staff & { checked?: boolean })[]
  checked?: boolean
}

export function groupStaff(staff: Staff[]): StaffGroup[] {
  const groups = new Map<string, StaffGroup>()
  for (const person of staff) {
    const name = person.deptName ?? ''
    const group = groups.get(name) ?? { id: JSON.stringify(name), name, list: [] }
    group.list.push(person)
    groups.set(name, group)
  }
  return [...groups.values()]
}

/** By the first letter of their names; staff without a department come last. */
export const sortGroups = (groups: StaffGroup[]) =>
  groups
    .map(group => ({ group, letter: group.name ? initialOf(group.name) : 'ZZ' }))
    .sort((a, b) => a.letter.localeCompare(b.letter))
    .map(({ group }) => group)

export const findByName = (groups: StaffGroup[], name: string) =>
  groups
    .map(group => ({ ...group, list: group.list.filter(({ staffName }) => staffName?.includes(name)) }))
    .filter(({ list }) => list.length)

export interface StaffChoice {
  /** All groups, with the ticks; given back to the list as `data`, they show the same choice. */
  list: StaffGroup[]
  staffIds: string[]
  staffNames: string
}

export function choiceOf(groups: StaffGroup[], ticked: ReadonlySet<string>): StaffChoice {
  const list = groups.map(group => {
    const members = group.list.map(person => ({ ...person, checked: ticked.has(person.staffId) }))
    return { ...group, list: members, checked: members.every(({ checked }) => checked) }
  })
  const chosen = list.flatMap(group => group.list).filter(({ checked }) => checked)
  const isEveryone = chosen.length > 0 && list.every(({ checked }) => checked)
  return {
    list,
    staffIds: chosen.map(({ staffId }) => staffId),
    staffNames: isEveryone ? '所有人' : chosen.map(({ staffName }) => staffName).join(' '),
  }
}
