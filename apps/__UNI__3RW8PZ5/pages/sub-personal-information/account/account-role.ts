/*
 * Defines what the account pages show and do for an owner and for a member of staff, as two
 * objects of one shape. A page loads the account through its role, hands that account to the row
 * functions, and passes it back when a new picture is saved. The two roles save pictures
 * differently but answer with the same kind of result. The phone number and the user id of an
 * owner come from the main store, read at the time of each call.
 */
import type { RequestResult } from '@platform/http'
import { editOwnerAccount, getOwnerAccount, type OwnerAccount } from '@estate/common/api/account/account'
import { uploadBucketFile } from '@estate/common/api/file/file'
import { getCurrentStaff, saveStaffPicture, type StaffAccount } from '@estate/common/api/staff/staff'
import { navigateToPage } from '@estate/router/router'
import { useMainStore } from '@estate/store/main'
import { makeEstateResult } from '@estate/common/api/request'
import { readAsDataAddress } from './data-address'

/**
 * Rows are functions of the loaded account, so one table serves whatever account the role has
 * loaded.
 */
export interface AccountRow<Account> {
  label: string
  /**
   * May give undefined when the account lacks the field or its code is unknown.
   */
  value: (account: Account) => string | undefined
  /** It leads on. */
  open?: (account: Account) => void
  copies?: boolean
}

/** What differs between the account pages of owners and of staff. */
export interface AccountRole<Account> {
  load(): Promise<RequestResult<Account>>
  picture(account: Account): string | undefined
  /** The picture stands large over the rows, not in one of them. */
  isPictureLarge?: boolean
  /**
   * The account is passed along because staff pictures are stored by staffId; the owner's version
   * ignores it.
   */
  savePicture(path: string, account: Account): Promise<RequestResult>
  rows: AccountRow<Account>[]
  /** Begins the router keys of the role's pages. */
  pages: 'h' | 'p'
  /** Digits of a number at its begin and end that are shown. */
  shownDigits: [number, number]
  /**
   * Differs per role, as accountType does; a role has to set both to values that belong together.
   */
  codeType: 'YZ_UPDATE_PHONE' | 'WY_UPDATE_PHONE'
  accountType: '1' | '2'
}

/**
 * 1 and 2 match as numbers or texts; a missing sex or another code gives undefined.
 */
const sexText = ({ sex = '' }: { sex?: number | string }): string | undefined => ({ 1: '男', 2: '女' })[sex]

/**
 * 99 and 2 have titles of their own, and any other grade that is set, such as 5, reads "普通员工". A
 * missing grade is returned as it is, without a title.
 */
const gradeText = ({ grade }: StaffAccount) =>
  grade && ({ 99: '项目负责人', 2: '部门负责人' }[grade] ?? '普通员工')

const cancellation = (pages: 'h' | 'p') => ({
  label: '注销账号',
  // A fixed warning in the place of a value; it does not depend on the account.
  value: () => '注销后无法恢复',
  // The store is read at the tap, not when this module loads, so the number is the one valid then.
  open: () => navigateToPage(`${pages}-account-cancellation`, { telephone: useMainStore().telephone }),
})

/**
 * Returns the handler instead of navigating at once; calling it in the table of rows only fixes
 * the prefix of the page key.
 */
const changePhone = (pages: 'h' | 'p') => () => navigateToPage(`${pages}-bind-telephone`)

export const ownerRole: AccountRole<OwnerAccount> = {
  // Owners are loaded by the user id of the store, unlike staff, whose load takes no argument
  // here.
  load: () => getOwnerAccount({ userId: useMainStore().userId }),
  picture: ({ avatar }) => avatar,
  isPictureLarge: true,
  async savePicture(path) {
    // The order matters: the account can store the picture only by the address that the upload
    // answers with.
    const answer = await uploadBucketFile(path, '2')
    // A failed upload is handed back as the result, so the account keeps its old picture and the
    // caller sees the reason.
    if (!answer.success) return answer
    return editOwnerAccount({ avatar: answer.data.url, username: useMainStore().telephone })
  },
  rows: [
    { label: '姓名', value: ({ trueName }) => trueName },
    { label: '性别', value: sexText },
    { label: '手机号', value: () => useMainStore().telephone, open: changePhone('h') },
    { label: 'User ID', value: ({ unrealPhone, username }) => unrealPhone || username, copies: true },
    {
      label: '账号绑定',
      value: () => '绑定第三方账号',
      // The whole account travels as JSON in the query. The store's telephone is spread last and
      // replaces one that the account may hold.
      open: account =>
        navigateToPage('h-account-binding', {
          data: JSON.stringify({ ...account, telephone: useMainStore().telephone }),
        }),
    },
    cancellation('h'),
  ],
  pages: 'h',
  shownDigits: [3, 4],
  codeType: 'YZ_UPDATE_PHONE',
  accountType: '1',
}

export const staffRole: AccountRole<StaffAccount> = {
  load: getCurrentStaff,
  picture: ({ picUrl }) => picUrl,
  // Staff pictures go to the server in the request itself, as a data address, without an upload
  // before it.
  async savePicture(path, { staffId }) {
    const picBase64 = await readAsDataAddress(path)
    // readAsDataAddress gives undefined instead of throwing, so the failure is turned into a
    // result here, the same shape that a refused request has.
    if (!picBase64) return makeEstateResult('读取图片失败，请重新选择')
    return saveStaffPicture({ picBase64, origin: '2', personId: staffId })
  },
  rows: [
    { label: '姓名', value: ({ staffName }) => staffName },
    { label: '手机号', value: ({ mobile }) => mobile, open: changePhone('p') },
    { label: '性别', value: sexText },
    { label: '部门', value: ({ deptName }) => deptName },
    { label: '职位', value: gradeText },
    cancellation('p'),
  ],
  pages: 'p',
  shownDigits: [3, 2],
  codeType: 'WY_UPDATE_PHONE',
  accountType: '2',
}
