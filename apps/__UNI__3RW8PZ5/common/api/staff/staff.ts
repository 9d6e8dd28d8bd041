import type { PageQuery } from '../../../config/environment'
import type { PageData } from '../../../utils/request'
import { call } from '../call'

/** A colleague in the telephone book and in lists by department. */
export interface Staff {
  staffId: string
  staffName: string
  mobile?: string
  deptId?: string
  deptName?: string
}

export const getStaffPage = call<PageData<Staff>, PageQuery & { name?: string; deptId?: string }>(
  'GET',
  '/pmd/staff/page',
)

/** The signed-in member of staff. */
export const getCurrentStaff = call<Staff>('GET', '/pmd/staff')
