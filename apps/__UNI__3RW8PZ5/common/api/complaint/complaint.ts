import type { PageQuery } from '@estate/config/environment'
import { call, callPage } from '../call'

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
  /** The whole house, in a single complaint. */
  currentHouseName?: string
  /** Who complains, for staff. */
  personName?: string
  phoneNumber?: string
  picPath1?: string
  picPath2?: string
  picPath3?: string
  /** Id of the member of staff who handles it. */
  handler?: string
  handlerName?: string
  /** The handler in lists of staff, and the handler's number for the owner. */
  staffName?: string
  phone?: string
  replyContent?: string
  donePicPath?: string
  donePicPath2?: string
  donePicPath3?: string
  /** 1 to 5 stars, once rated. */
  score?: number
}

type StatusQuery = PageQuery & { status: string }

/** The signed-in owner's complaints; an empty status for all. */
export const getOwnerComplaintPage = callPage<Complaint, StatusQuery>('GET /pmd/complain/page')

export const getOwnerComplaint = call<Complaint, { complaintId: string }>('GET /pmd/complain/:complaintId')

export interface NewComplaint {
  houseId: string
  complaintType: string
  content: string
  /** The application. */
  origin: 3
  picPath1?: string
  picPath2?: string
  picPath3?: string
}

export const submitComplaint = call<unknown, NewComplaint>('POST /pmd/complain/request')

export const appraiseComplaint = call<unknown, { complaintId: string; score: number }>(
  'PUT /pmd/complain/appraise',
)

/** The project's complaints; an empty status for all. `date` and `handler` narrow it to one's work of a month. */
export const getStaffComplaintPage = callPage<Complaint, StatusQuery & { date?: string; handler?: string }>(
  'GET /pmd/complain/staff/page',
)

/** Those that the signed-in member of staff handles. */
export const getHandlerComplaintPage = callPage<Complaint, StatusQuery>(
  'GET /pmd/complain/staff/handler/page',
)

export const getStaffComplaint = call<Complaint, { complaintId: string }>(
  'GET /pmd/complain/staff/:complaintId',
)

/** The signed-in member of staff takes the complaint. */
export const grabComplaint = call<unknown, { complaintId: string }>(
  'PUT /pmd/complain/staff/order/:complaintId',
  { asQuery: true },
)

export const assignComplaint = call<unknown, { complaintId: string; handler: string }>(
  'PUT /pmd/complain/staff/assign',
)

export interface ComplaintReply {
  complaintId: string
  replyContent: string
  /** The application. */
  origin: '2'
  donePicPath?: string
  donePicPath2?: string
  donePicPath3?: string
}

export const completeComplaint = call<unknown, ComplaintReply>('PUT /pmd/complain/staff/complete')
