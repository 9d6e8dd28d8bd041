import type {
  Assignee,
  AssigneeDepartment,
  OwnGroup,
  Post,
  TransferCandidate,
} from '@estate/common/api/staff/assignees'
import { StaffPostType } from '@estate/common/api/work-order/work-order'
import { isSame } from '@estate/utils/same'

interface WithPosts {
  postTypeEnumList?: Post[]
}

/** Only the first post of a person counts. */
export const postOf = ({ postTypeEnumList }: WithPosts) => String(postTypeEnumList?.[0]?.postType ?? '')
const isManager = (person: WithPosts) => postOf(person) === StaffPostType.MANAGER

/** "1": an order is dispatched, "2": the handler of a new order is named. */
export type SelectType = '1' | '2'

/** Whether the user usually hands work to the general staff of the own department. */
export const handsToOwnStaff = (user: OwnGroup, type: SelectType) =>
  !user.isCustomerService &&
  (isManager(user) || (type === '2' && postOf(user) === StaffPostType.GENERAL_STAFF))

export interface StaffDepartment extends AssigneeDepartment {
  open: boolean
  children: (Assignee & { disabled: boolean })[]
}

/**
 * The departments as the user may choose from them: everyone of the own department, of others only the managers;
 * customer service chooses anyone.
 */
export function arrangeDepartments(
  departments: AssigneeDepartment[],
  user: OwnGroup,
  { isFiltered, opensOwn }: { isFiltered: boolean; opensOwn?: boolean },
): StaffDepartment[] {
  return departments
    .filter(({ children }) => !isFiltered || children?.length)
    .map(department => {
      const isOwn = isSame(department.id, user.departmentId)
      return {
        ...department,
        open: opensOwn === undefined ? isFiltered : isOwn && opensOwn,
        children: (department.children ?? []).map(person => ({
          ...person,
          disabled: !(user.isCustomerService || isOwn || isManager(person)),
        })),
      }
    })
}

/** A colleague in the list by letters. */
export interface ListedStaff extends TransferCandidate {
  key: string
  name: string
  /** Position in the whole list. */
  itemIndex: number
  disabled: boolean
  checked: boolean
}

/** An order goes to a colleague of the same post, and never to a manager. "#" comes last. */
export function groupByLetter(
  staffByLetter: Record<string, (TransferCandidate & { checked?: boolean })[] | undefined>,
  user: OwnGroup,
): { letter: string; items: ListedStaff[] }[] {
  let itemIndex = 0
  return Object.entries(staffByLetter)
    .sort(([a], [b]) => Number(a === '#') - Number(b === '#'))
    .filter(([, staff]) => staff?.length)
    .map(([letter, staff = []]) => ({
      letter,
      items: staff.map(person => ({
        ...person,
        key: letter,
        name: person.staffName,
        itemIndex: itemIndex++,
        disabled:
          isSame(person.staffId, user.staffId) || isManager(person) || postOf(person) !== postOf(user),
        checked: person.checked === true,
      })),
    }))
}

export const noStaffHint = '当前未匹配到人员，请调整条件后重试'
