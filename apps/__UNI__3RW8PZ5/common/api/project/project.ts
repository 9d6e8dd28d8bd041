import type { PageQuery } from '@estate/config/environment'
import { call, callList, callPage } from '../call'

export interface Project {
  projectId: string
  projectName: string
  cityCode: string
  cityName: string
  /** "2" = certified. */
  enable: string
}

/** The projects in which the user has houses. */
export const getProjectsByHouse = callList<Project>('GET /pmd/project/listProjectByHouse')

/** `ydjManufacturer` is the maker of the project's intercom. */
export const getProjectConfig = call<{ ydjManufacturer?: string }>(
  'GET /pmd/projectConfig/getByProjectId/:projectId',
  { inProject: true },
)

export const getProjectInfo = call<{ projectName?: string }>(
  'GET /pmd/project/getProjectInfoById/:projectId',
  { inProject: true },
)

/** A city in which the platform serves estates. */
export interface City {
  cityCode: string
  cityName?: string
  provinceName?: string
}

export const getCities = callList<City>('GET /pmd/project/city/list')

export const getProjectsOfCity = callPage<Project, PageQuery & { cityCode: string }>(
  'GET /pmd/project/page/all',
)
