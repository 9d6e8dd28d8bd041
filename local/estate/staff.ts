/*
 * Answers requests about departments, posts and staff, and about the organisation tree and
 * equipment rooms of the project. The handlers only read the shared tables and shape them for each
 * request, so they may be called in any order. The ids that the tree hands out are what later
 * requests name as their department or organisation.
 */
import { projectId } from './houses'
import { makeId } from './ids'
import { departments, isCustomerService, posts, staff, type Person } from './people'
import { page, type Services } from './services'
import { project, publicAreas } from './tables/places'

/**
 * A person has one post, but the answers carry a list, so it is wrapped in one.
 */
const postTypes = ({ post = '' }: Person) => [{ postType: post, postTypeName: posts[post] }]

/**
 * The flag is compared strictly, so a department where it is undefined would appear in neither
 * list. The answer tells it as 0 or 1.
 */
const organisations = (isStation: boolean) =>
  departments
    .filter(department => department.isStation === isStation)
    .map(({ id, name }) => ({ deptId: id, name, isStation: Number(isStation) }))

/**
 * Every station in the tree shares these two teams. They are not among the departments, so neither
 * deptList nor the staff tree shows them.
 */
const stationTeams = ['保洁组', '维修组'].map((name, index) => ({
  deptId: makeId('department', 101 + index),
  name,
  isStation: 0,
}))

export const staffServices: Services = {
  'GET /pmd/app/work/getStaffDept': ({ user }) => ({
    staffId: user.id,
    departmentId: user.department?.id,
    isCustomerService: isCustomerService(user),
    postTypeEnumList: postTypes(user),
  }),

  'GET /pmd/app/work/deptList': () => departments.map(({ id, name }) => ({ deptId: id, name })),

  'GET /pmd/app/work/postTypeList': () => Object.entries(posts).map(([value, label]) => ({ value, label })),

  'POST /pmd/app/work/assignStaffTree': ({ body }) => {
    // A filter that is missing or empty lets everybody pass. The position is made a string because
    // posts are compared as strings, and a number would never match.
    const isWanted = (person: Person) =>
      (!body.departmentId || person.department?.id === body.departmentId) &&
      (!body.position || person.post === String(body.position)) &&
      (!body.staffName || person.name.includes(body.staffName))
    // Staff are matched to a department by object identity, not by id. A department without a
    // match stays, with no children.
    const children = departments.map(department => ({
      id: department.id,
      name: department.name,
      children: staff
        .filter(person => person.department === department && isWanted(person))
        .map(person => ({ id: person.id, name: person.name, postTypeEnumList: postTypes(person) })),
    }))
    return {
      isAttendance: false,
      isScheduling: false,
      projectStaff: [{ id: projectId, name: project.name, children }],
    }
  },

  'POST /pmd/app/work/transferStaff': ({ body }) => {
    // Every name includes the empty string, so a request without a name finds all staff.
    const found = staff.filter(({ name }) => name.includes(body.staffName ?? ''))
    // Several people may share a letter: W, L, W gives the keys L, W, in that order.
    const letters = [...new Set(found.map(({ letter = '#' }) => letter))].sort()
    return {
      isAttendance: false,
      isScheduling: false,
      projectStaff: Object.fromEntries(
        letters.map(letter => [
          letter,
          found
            .filter(person => person.letter === letter)
            .map(person => ({
              staffId: person.id,
              staffName: person.name,
              postTypeEnumList: postTypes(person),
            })),
        ]),
      ),
    }
  },

  'GET /admin/dept/orgProjectTree/:projectId': () => [
    {
      deptId: projectId,
      name: project.name,
      isStation: 0,
      children: organisations(false),
    },
    ...organisations(true).map(station => ({ ...station, children: stationTeams })),
  ],

  'GET /app/projectfacilityspace/page': ({ query }) =>
    page(
      (query.orgId === projectId ? publicAreas.设备用房! : []).map((name, index) => ({
        facilitySpaceId: makeId('space', index + 1),
        projectId,
        projectName: project.name,
        name,
      })),
      query,
    ),
}
