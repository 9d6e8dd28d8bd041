import { mayBeDone, type RequestResult } from '@platform/http'
import { getOwnPerson } from '@estate/common/api/dock/dock'
import { getProjectsByHouse, type Project } from '@estate/common/api/project/project'
import { makeEstateResult } from '@estate/common/api/request'
import { useMainStore } from '@estate/store/main'

/** Everything that is asked from now on belongs to this project. */
export function enterProject({ projectId, projectName, cityCode, cityName }: Omit<Project, 'enable'>) {
  const store = useMainStore()
  store.updateProjectId(String(projectId))
  store.updateProjectName(projectName)
  store.updateCityCode(cityCode ?? '')
  store.updateCityName(cityName ?? '')
}

/** The owner begins in the first certified project, unless they have chosen one. False: there is none. */
export function enterOwnProject(projects: Project[]) {
  if (useMainStore().projectName) return true
  const certified = projects.find(({ enable }) => String(enable) === '2')
  if (certified) enterProject(certified)
  return !!certified
}

/** Asks for what the host hasn't told: the owner's project, and who they are there. */
export async function enterEstate() {
  const store = useMainStore()
  if (!store.projectId) {
    const projects = await getProjectsByHouse()
    if (!projects.success || !enterOwnProject(projects.data)) return projects
  }
  const person = await getOwnPerson()
  if (person.data?.personId) store.updatePersonId(String(person.data.personId))
  // Another try would only be refused again, and most pages do without the person.
  return mayBeDone(person) ? person : makeEstateResult('', undefined, true)
}

/** The owner's id in the present project. It is asked for again if the start had to go on without it. */
export async function findOwnPerson(): Promise<RequestResult<string>> {
  const store = useMainStore()
  if (!store.personId) {
    const { data, errMsg } = await getOwnPerson()
    if (!data?.personId) return makeEstateResult(errMsg)
    store.updatePersonId(String(data.personId))
  }
  return makeEstateResult('', store.personId, true)
}
