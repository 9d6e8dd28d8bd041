/*
 * Turns the rows of the people tables into departments, staff and residents, once, when the module
 * loads. Ids and phone numbers are computed from the position of a row, so inserting or reordering
 * rows changes those of the rows after it. Departments must be built before the staff, who hold
 * references to them.
 */
import { makeId } from './ids'
import { departmentRows, residentRows, staffRows } from './tables/people'

export interface Department {
  id: string
  name: string
  isStation: boolean
}

/** A resident, or a member of staff (then with a post). */
export interface Person {
  id: string
  userId: string
  name: string
  phone: string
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

export const departments: Department[] = departmentRows.map(([name, isStation = false], index) => ({
  id: makeId('department', index + 1),
  name,
  isStation,
}))

/**
 * Phone endings step by 37: index 0 gives 1001, index 1 gives 1038. A department name without a
 * match leaves department undefined.
 */
export const staff: Person[] = staffRows.map(([name, letter, department, post], index) => ({
  id: makeId('staff', index + 1),
  userId: makeId('account', index + 1),
  name,
  letter,
  phone: `1385910${String(1001 + index * 37)}`,
  department: departments.find(({ name }) => name === department),
  post,
}))

/**
 * Account numbers start at 500, which keeps them apart from those of up to 499 staff.
 */
export const residents: Person[] = residentRows.map((name, index) => ({
  id: makeId('resident', index + 1),
  userId: makeId('account', 500 + index),
  name,
  phone: `1395088${String(2011 + index * 41)}`,
}))

/**
 * Staff are searched first, so they win when a resident has the same name.
 */
export function personNamed(name: string): Person {
  const person = [...staff, ...residents].find(person => person.name === name)
  if (!person) throw new Error(`Nobody on the estate is called "${name}"`)
  return person
}

export const isCustomerService = (person: Person) => person.department?.name === '客服部'

/** May dispatch orders and decide on applications. */
export const isManager = (person: Person) =>
  ['1', '2', '4'].includes(person.post ?? '') || isCustomerService(person)
