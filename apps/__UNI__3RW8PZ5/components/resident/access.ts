/*
 * Holds the choices for somebody's access to the doors and the checks on its last day, which
 * matter only while the access is limited.
 */
import type { Check } from '../form/checks'
import { today } from './access-days'

export const accessTypes = [
  { id: '0', name: '永久' },
  { id: '1', name: '自定义' },
]

/** Whether somebody gets a password for the doors. */
export const passwordOptions = [
  { id: '0', name: '否' },
  { id: '1', name: '是' },
]

interface Access {
  firstDay: string
  endDay: string
  /** "0" for good, "1" up to the last day. */
  accessType: string
}

/**
 * Wraps a test so that it passes unless the type is "1"; an `endDay` left over from an earlier
 * choice then does no harm.
 */
const ifLimited =
  (test: (access: Access) => boolean): Check<Access>[1] =>
  (_value, access) =>
    access.accessType !== '1' || test(access)

export const accessChecks: Check<Access>[] = [
  ['endDay', ifLimited(({ endDay }) => !!endDay), '权限截止日期不能为空！'],
  ['endDay', ifLimited(({ endDay }) => endDay >= today()), '权限截止日期不能早于当前日期！'],
  ['endDay', ifLimited(({ endDay, firstDay }) => endDay >= firstDay), '权限截止日期不能早于入住日期！'],
]
