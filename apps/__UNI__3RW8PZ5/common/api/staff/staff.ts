import type { PageQuery } from '@estate/config/environment'
import { call, callPage } from '../call'

/** A colleague in the telephone book and in lists by department. */
export interface Staff {
  staffId: string
  staffName: string
  mobile?: string
  deptId?: string
  deptName?: string
}

export const getStaffPage = callPage<Staff, PageQuery & { name?: string; deptId?: string }>(
  'GET /pmd/staff/page',
)

export interface StaffAccount extends Staff {
  /** 1 male, 2 female. */
  sex?: number | string
  /** "99" leads the project, "2" a department. */
  grade?: string
  picUrl?: string
}

/** The signed-in member of staff. */
export const getCurrentStaff = call<StaffAccount>('GET /pmd/staff')

/** A picture as a data address. */
export const saveStaffPicture = call<unknown, { picBase64: string; origin: '2'; personId: string }>(
  'POST /pmd/staff/save-employee-avatar',
)
