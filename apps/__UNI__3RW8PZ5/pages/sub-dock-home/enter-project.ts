import type { Project } from '../../common/api/project/project'
import { useMainStore } from '../../store/main'

/** Everything that is asked from now on belongs to this project. */
export function enterProject({ projectId, projectName, cityCode, cityName }: Omit<Project, 'enable'>) {
  const store = useMainStore()
  store.updateProjectId(String(projectId))
  store.updateProjectName(projectName)
  store.updateCityCode(cityCode ?? '')
  store.updateCityName(cityName ?? '')
}
