/*
 * Answers requests about staff: the caller's own record, paged lists, departments, and the trees
 * from which people are picked for work. List handlers take the project from the request and
 * filter the shared staff and department arrays without changing them. Teams of a station are kept
 * apart from the departments, so an id that may belong to either is resolved through
 * projectAround.
 */
import { roomsOf } from '../equipment/rooms'
import { makeId } from '../ids'
import { departments, gradeOf, isCustomerService, posts, staffOf, type Person } from './people'
import { projectOf, type Project } from '../places/projects'
import { page, type Call, type Services } from '../services'

/**
 * A list by its shape only: a person holds at most one post, so it has a single entry.
 */
const postTypes = ({ post = '' }: Person) => [{ postType: post, postTypeName: posts[post] }]

const departmentsOf = (call: Call) =>
  departments.filter(({ projectId }) => projectId === projectOf(call).projectId)

/**
 * Called once for ordinary departments and once for stations. The flag goes out as 0 or 1, the
 * form that stationTeams uses too.
 */
const organisations = ({ projectId }: Project, isStation: boolean) =>
  departments
    .filter(department => department.projectId === projectId && department.isStation === isStation)
    .map(({ id, name }) => ({ deptId: id, name, isStation: Number(isStation) }))

/**
 * The same two teams, with the same ids, hang under each station. Their numbers start at 1001 to
 * stay clear of the departments, which count from 1.
 */
const stationTeams = ['保洁组', '维修组'].map((name, index) => ({
  deptId: makeId('department', 1001 + index),
  name,
  isStation: 0,
}))

/** The project in which a department, a station or one of its teams lies; or the project of that id itself. */
export function projectAround(id = '') {
  // A team's id does not tell its station, so for a team the first station in departments decides
  // the project.
  const isTeam = stationTeams.some(({ deptId }) => deptId === id)
  const department = departments.find(department => (isTeam ? department.isStation : department.id === id))
  // An id that matches no department or team is tried as the id of a project.
  return projectOf(department ?? { projectId: id })
}

const record = (person: Person) => ({
  staffId: person.id,
  staffName: person.name,
  mobile: person.phone,
  deptId: person.department?.id,
  deptName: person.department?.name,
})

export const staffServices: Services = {
  'GET /pmd/staff': ({ estate, user }) => ({
    ...record(user),
    sex: 1,
    grade: gradeOf(user),
    picUrl: estate.avatars.get(user.userId),
  }),

  'GET /pmd/staff/page': call => {
    // The name matches in part, the department only by its exact id; a filter that is not sent
    // does not narrow the list.
    const { name = '', deptId } = call.query
    const found = staffOf(projectOf(call)).filter(
      person => person.name.includes(name) && (!deptId || person.department?.id === deptId),
    )
    return page(found.map(record), call.query)
  },

  'GET /pmd/app/work/getStaffDept': ({ user }) => ({
    staffId: user.id,
    departmentId: user.department?.id,
    isCustomerService: isCustomerService(user),
    postTypeEnumList: postTypes(user),
  }),

  'GET /pmd/app/work/deptList': call => departmentsOf(call).map(({ id, name }) => ({ deptId: id, name })),

  'GET /pmd/app/work/postTypeList': () => Object.entries(posts).map(([value, label]) => ({ value, label })),

  'POST /pmd/app/work/assignStaffTree': call => {
    const { departmentId, position, staffName } = call.body
    const project = projectOf(call)
    // The position may be sent as a number, while posts are text, so 4 has to become "4" before
    // comparing.
    const found = staffOf(project).filter(
      person => (!position || person.post === String(position)) && person.name.includes(staffName ?? ''),
    )
    // Each department of the project stays in the tree even when departmentId picks another one;
    // it then has no children. Comparing departments as objects works because staff hold
    // references into the same departments array.
    const children = departmentsOf(call).map(department => ({
      id: department.id,
      name: department.name,
      children: found
        .filter(person => person.department === department)
        .filter(() => !departmentId || department.id === departmentId)
        .map(person => ({ id: person.id, name: person.name, postTypeEnumList: postTypes(person) })),
    }))
    return {
      isAttendance: false,
      isScheduling: false,
      projectStaff: [{ id: project.projectId, name: project.name, children }],
    }
  },

  'POST /pmd/app/work/transferStaff': call => {
    const groups: Record<string, object[]> = {}
    const found = staffOf(projectOf(call)).filter(({ name }) => name.includes(call.body.staffName ?? ''))
    // Sorting happens on the filtered copy, so the shared staff array keeps its order. It comes
    // before grouping because an object keeps its letter keys in the order they were added, which
    // makes the groups alphabetical. Every member of staff is built with a letter.
    for (const person of found.sort((a, b) => (a.letter! < b.letter! ? -1 : 1))) {
      // The first person of a letter opens its group; later ones join it.
      const group = (groups[person.letter!] ??= [])
      group.push({ staffId: person.id, staffName: person.name, postTypeEnumList: postTypes(person) })
    }
    return { isAttendance: false, isScheduling: false, projectStaff: groups }
  },

  'GET /admin/dept/orgProjectTree/:projectId': ({ params }) => {
    const project = projectOf(params as { projectId: string })
    // The project with its ordinary departments is the first root. Stations follow beside it as
    // roots of their own, each with the shared teams as children.
    return [
      {
        deptId: project.projectId,
        name: project.name,
        isStation: 0,
        children: organisations(project, false),
      },
      ...organisations(project, true).map(station => ({ ...station, children: stationTeams })),
    ]
  },

  'GET /app/projectfacilityspace/page': ({ query }) =>
    page(
      roomsOf(projectAround(query.orgId)).map(({ id, name, project }) => ({
        facilitySpaceId: id,
        projectId: project.projectId,
        projectName: project.name,
        name,
      })),
      query,
    ),
}
