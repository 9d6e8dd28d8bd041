import { call } from '../call'

export interface Project {
  projectId: string
  projectName: string
  cityCode: string
  cityName: string
  /** "2" = certified. */
  enable: string
}

/** The projects in which the user has houses. */
export const getProjectsByHouse = call<Project[]>('GET', '/pmd/project/listProjectByHouse')

/** `ydjManufacturer` is the maker of the project's intercom. */
export const getProjectConfig = call<{ ydjManufacturer?: string }>(
  'GET',
  '/pmd/projectConfig/getByProjectId/:projectId',
  { inProject: true },
)

export const getProjectInfo = call<{ projectName?: string }>(
  'GET',
  '/pmd/project/getProjectInfoById/:projectId',
  { inProject: true },
)
