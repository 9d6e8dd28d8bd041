/*
 * Builds departments, staff and residents once, when the module loads, from the row tables, and
 * answers questions about them by name, project and post. Departments are made first, because each
 * member of staff points at one of those very objects. Ids and phone numbers follow from the
 * position in the joined lists, so moving or inserting a row changes them for the rows behind it.
 */
import { makeId } from '../ids'
import { homeProject, largeProject } from '../places/projects'
import {
  departmentRows,
  givenNames,
  largeDepartments,
  residentRows,
  staffRows,
  surnames,
} from '../tables/people'

export interface Department {
  id: string
  projectId: string
  name: string
  isStation: boolean
}

/** A resident, or a member of staff (then with a post). */
export interface Person {
  id: string
  userId: string
  name: string
  phone: string
  /**
   * Residents have none, so readers go through "?.".
   */
  department?: Department
  /** Code of the post, "1" to "6". */
  post?: string
  /** Group in alphabetical lists. */
  letter?: string
}

export const posts: Record<string, string> = {
  1: '高级管理',
  2: '总经理',
  3: '专员',
  4: '部门经理',
  5: '班长',
  6: '普通员工',
}

const departmentsOf = ({ projectId }: { projectId: string }, rows: [name: string, isStation?: boolean][]) =>
  rows.map(([name, isStation = false]) => ({ projectId, name, isStation }))

/**
 * The numbering runs on from the home project into the large one. Both may use the same department
 * name, which is why departmentOf compares the project too.
 */
export const departments: Department[] = [
  ...departmentsOf(homeProject, departmentRows),
  ...departmentsOf(
    largeProject,
    largeDepartments.map(name => [name]),
  ),
].map((department, index) => ({ id: makeId('department', index + 1), ...department }))

const departmentOf = ({ projectId }: { projectId: string }, name: string) =>
  departments.find(department => department.projectId === projectId && department.name === name)

const largeStaffCount = 5000

/** The staff of the large project: its manager, a manager for each department, and everyone else. */
function largeStaff(): Omit<Person, 'id' | 'userId' | 'phone'>[] {
  // One entry for each surname, each with the letter under which it is listed.
  const families = Object.entries(surnames).flatMap(([letter, names]) =>
    [...names].map(surname => ({ letter, surname })),
  )
  // The surname changes with each index, the given name only after a full round of surnames: with
  // 100 families, index 250 takes family 50 and given name 2. Departments go round in the same
  // way, so the first largeDepartments.length people, who get post "4", fall into one department
  // each.
  return Array.from({ length: largeStaffCount }, (_, index) => {
    const { letter, surname } = families[index % families.length]!
    return {
      name: surname + givenNames[Math.trunc(index / families.length) % givenNames.length],
      letter,
      department: departmentOf(largeProject, largeDepartments[index % largeDepartments.length]!),
      post: index < largeDepartments.length ? '4' : '6',
    }
  })
}

/**
 * The number after 138 stays eight digits long: index 2 gives 59101001 + 74, so 13859101075.
 * Account numbers count from 1 here and from 100000 for residents, which keeps the two apart while
 * there are fewer than 100000 staff.
 */
export const staff: Person[] = [
  ...staffRows.map(([name, letter, department, post]) => ({
    name,
    letter,
    department: departmentOf(homeProject, department),
    post,
  })),
  ...largeStaff(),
].map((person, index) => ({
  id: makeId('staff', index + 1),
  userId: makeId('account', index + 1),
  phone: `138${59101001 + index * 37}`,
  ...person,
}))

/**
 * The last part keeps four digits up to index 194 (2011 + 7954 = 9965); one more resident would
 * make the phone number a digit too long.
 */
export const residents: Person[] = residentRows.map((name, index) => ({
  id: makeId('resident', index + 1),
  userId: makeId('account', 100_000 + index),
  name,
  phone: `1395088${String(2011 + index * 41)}`,
}))

/** Of several with one name, the first. */
const byName = new Map([...residents, ...staff].reverse().map(person => [person.name, person]))

/**
 * A resident wins over a member of staff of the same name, since residents stand first in the
 * joined list. An unknown name throws, so a slip in a seed table shows at once.
 */
export function personNamed(name: string): Person {
  const person = byName.get(name)
  if (!person) throw new Error(`Nobody on the estate is called "${name}"`)
  return person
}

/** Who works in the project. */
export const staffOf = ({ projectId }: { projectId: string }) =>
  staff.filter(({ department }) => department?.projectId === projectId)

export const isCustomerService = (person: Person) => person.department?.name === '客服部'

/** May dispatch orders and decide on applications. */
export const isManager = (person: Person) =>
  ['1', '2', '4'].includes(person.post ?? '') || isCustomerService(person)

/** "99" leads the project, "2" a department, "1" is everyone else. */
export const gradeOf = ({ post }: Person) => ({ 1: '99', 2: '99', 4: '2' })[post ?? ''] ?? '1'
