import type { PageQuery } from '../../../config/environment'
import type { PageData } from '../../../utils/request'
import { call } from '../call'

export interface Complaint {
  complaintId: string
  /** "0" waits to be taken, "1" is being handled, "2" done. */
  status: string
  complaintType: string
  content: string
  createTime: string
  doneTime?: string
  buildingName?: string
  unitName?: string
  houseName?: string
  phoneNumber?: string
  staffName?: string
  [field: string]: unknown
}

/** The project's complaints; an empty status for all. `date` and `handler` narrow it to one's work of a day. */
export const getStaffComplaintPage = call<
  PageData<Complaint>,
  PageQuery & { status: string; date?: string; handler?: string }
>('GET', '/pmd/complain/staff/page')

/** The signed-in member of staff takes the complaint. */
export const grabComplaint = call<unknown, { complaintId: string }>(
  'PUT',
  '/pmd/complain/staff/order/:complaintId',
  { asQuery: true },
)
