/*
 * Checks as tables what each role may do with a family and its members, and which roles it can
 * give when inviting.
 */
import { expect, test } from 'vitest'
import { familyRights, invitedRoles, memberRights } from './rights'

/**
 * Names come out in the order in which the rights object declares them, so reordering its fields
 * breaks the expected strings.
 */
const granted = (rights: object) =>
  Object.entries(rights)
    .filter(([, isGranted]) => isGranted)
    .map(([right]) => right)
    .join(' ')

test.each([
  ['ROLE_OWNER', false, 'manage end', '管理员 成员'],
  ['ROLE_OWNER', true, 'manage', '管理员 成员'],
  ['ROLE_ADMIN', true, 'manage leave', '成员'],
  ['GENERAL_USER', false, 'leave', '成员'],
  [undefined, false, '', '成员'],
])('%s of a family (default: %s) may: %s', (role, isDefault, rights, invited) => {
  expect(granted(familyRights(role, isDefault))).toBe(rights)
  expect(
    invitedRoles(role)
      .map(({ roleName }) => roleName)
      .join(' '),
  ).toBe(invited)
})

// An admin can remove another admin but not rename one, since renaming needs an owner or a plain
// member as target.
test.each([
  ['ROLE_OWNER', 'ROLE_OWNER', 'rename'],
  ['ROLE_OWNER', 'ROLE_ADMIN', 'rename changeRole remove'],
  ['ROLE_ADMIN', 'ROLE_OWNER', ''],
  ['ROLE_ADMIN', 'ROLE_ADMIN', 'remove'],
  ['ROLE_ADMIN', 'GENERAL_USER', 'rename changeRole remove'],
  ['GENERAL_USER', 'GENERAL_USER', ''],
  [undefined, 'GENERAL_USER', ''],
])('%s may do with %s: %s', (role, member, rights) => {
  expect(granted(memberRights(role, member))).toBe(rights)
})
