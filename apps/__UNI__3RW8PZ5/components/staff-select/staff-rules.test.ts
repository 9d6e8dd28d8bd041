/*
 * Checks who may be chosen from the staff lists, using small made-up departments and letter
 * groups. The results are flattened into short texts, so that one comparison covers order, folding
 * and locked people together. Department cases feed the outcome of handsToOwnStaff into
 * arrangeDepartments, as the staff list does when it starts.
 */
import { expect, test } from 'vitest'
import { StaffPostType } from '@estate/common/api/work-order/work-order'
import { arrangeDepartments, groupByLetter, handsToOwnStaff, type SelectType } from './staff-rules'

const post = (postType: string) => ({ postTypeEnumList: [{ postType, postTypeName: '' }] })
const { MANAGER, GENERAL_STAFF, MONITOR } = StaffPostType
/**
 * The edge cases are 杨, whose list of posts is empty and who therefore is no manager, and the last
 * department, which has no children at all.
 */
const departments = [
  {
    id: 'own',
    name: '工程部',
    children: [
      { id: '1', name: '王', ...post(GENERAL_STAFF) },
      { id: '2', name: '陈', ...post(MANAGER) },
    ],
  },
  {
    id: 'other',
    name: '秩序部',
    children: [
      { id: '3', name: '马', ...post(MANAGER) },
      { id: '4', name: '杨', postTypeEnumList: [] },
    ],
  },
  { id: 'empty', name: '行政部' },
]

/** "+" unfolded, "-" can't be chosen. */
const text = (...given: Parameters<typeof arrangeDepartments>) =>
  arrangeDepartments(...given)
    .map(
      ({ name, open, children }) =>
        (open ? '+' : '') +
        name +
        children.map(({ name, disabled }) => (disabled ? '-' : ' ') + name).join(''),
    )
    .join(', ')

// Type matters for general staff only: with '2' their own department unfolds, with '1' it stays
// folded. Customer service unlocks 杨 in the other department, but unfolds nothing even for a
// manager.
test.each<[string, object, SelectType, string]>([
  ['a manager', post(MANAGER), '1', '+工程部 王 陈, 秩序部 马-杨, 行政部'],
  ['general staff who dispatch', post(GENERAL_STAFF), '1', '工程部 王 陈, 秩序部 马-杨, 行政部'],
  ['general staff who name a handler', post(GENERAL_STAFF), '2', '+工程部 王 陈, 秩序部 马-杨, 行政部'],
  ['a team leader', post(MONITOR), '2', '工程部 王 陈, 秩序部 马-杨, 行政部'],
  [
    'customer service',
    { ...post(MANAGER), isCustomerService: true },
    '1',
    '工程部 王 陈, 秩序部 马 杨, 行政部',
  ],
])('%s may choose', (_, own, type, expected) => {
  // The user has the same id as 王, who can still be chosen: departments are compared here, not
  // people.
  const user = { staffId: '1', departmentId: 'own', ...own }
  expect(text(departments, user, { isFiltered: false, opensOwn: handsToOwnStaff(user, type) })).toBe(expected)
})

// Without opensOwn the folding follows isFiltered, and only a filter drops the department without
// staff.
test('a filter unfolds the departments where it finds somebody', () => {
  const user = { staffId: '1', departmentId: 'own', ...post(MANAGER) }
  expect(text(departments, user, { isFiltered: true })).toBe('+工程部 王 陈, +秩序部 马-杨')
  expect(text(departments, user, { isFiltered: false })).toBe('工程部 王 陈, 秩序部 马-杨, 行政部')
})

// Positions are given after sorting and after empty letters are dropped, so 'gate' gets 5 although
// '#' was passed second. Someone without a post is locked, as an empty post differs from the
// user's.
test('an order is transferred to a colleague of the same post; "#" stands last', () => {
  const staff = (staffId: string, postType: string) => ({ staffId, staffName: staffId, ...post(postType) })
  const groups = groupByLetter(
    {
      A: [staff('me', GENERAL_STAFF), staff('manager', MANAGER)],
      '#': [staff('gate', GENERAL_STAFF)],
      B: [staff('colleague', GENERAL_STAFF), staff('leader', MONITOR), { staffId: 'new', staffName: 'new' }],
      C: [],
    },
    staff('me', GENERAL_STAFF),
  )
  expect(
    groups.map(({ letter, items }) => [
      letter,
      ...items.map(({ itemIndex, name, disabled }) => `${itemIndex}${disabled ? '-' : ' '}${name}`),
    ]),
  ).toEqual([
    ['A', '0-me', '1-manager'],
    ['B', '2 colleague', '3-leader', '4-new'],
    ['#', '5 gate'],
  ])
})
