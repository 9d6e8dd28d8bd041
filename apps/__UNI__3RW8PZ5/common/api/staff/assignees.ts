import { call, callList } from '../call'

/** A post, such as {postType: "6", postTypeName: "普通员工"}. */
export interface Post {
  postType: string
  postTypeName: string
}

/** What decides whom the signed-in user may choose. */
export interface OwnGroup {
  staffId: string
  departmentId?: string
  isCustomerService?: boolean
  postTypeEnumList?: Post[]
}

export interface Assignee {
  id: string
  name: string
  postTypeEnumList?: Post[]
}

export interface AssigneeDepartment {
  id: string
  name: string
  children?: Assignee[]
}

export interface TransferCandidate {
  staffId: string
  staffName: string
  postTypeEnumList?: Post[]
}

interface AssigneeFilter {
  departmentId?: string | null
  staffName?: string | null
  position?: string | null
  state?: string | null
}

interface Found<ProjectStaff> {
  isAttendance: boolean
  isScheduling: boolean
  projectStaff?: ProjectStaff
}

export const getOwnGroup = call<OwnGroup>('GET /pmd/app/work/getStaffDept')

export const getDepartments = callList<{ deptId: string; name: string }>('GET /pmd/app/work/deptList')

export const getPostTypes = callList<{ value: string; label: string }>('GET /pmd/app/work/postTypeList')

/** Whom an order can be given to: one root, with the departments and their staff below it. */
export const getAssigneeTree = call<Found<{ children?: AssigneeDepartment[] }[]>, AssigneeFilter>(
  'POST /pmd/app/work/assignStaffTree',
  { inProject: true },
)

/** To whom an order can be transferred, by first letter. */
export const getTransferCandidates = call<
  Found<Record<string, TransferCandidate[]>>,
  { staffName?: string; state?: string | null }
>('POST /pmd/app/work/transferStaff')
