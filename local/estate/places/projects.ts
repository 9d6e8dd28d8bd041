/*
 * Numbers the project rows, finds the project to which a request belongs, and lists projects for
 * the clients by user and by city. Other modules call projectOf with anything that carries a
 * projectId, be it a call, a relation or a department.
 */
import { makeId } from '../ids'
import { find, page, type Call, type Services } from '../services'
import { projectRows, type ProjectRow } from '../tables/places'

export interface Project extends ProjectRow {
  projectId: string
}

export const projects: Project[] = projectRows.map((row, index) => ({
  projectId: makeId('project', index + 1),
  ...row,
}))

/**
 * Goes by the order of the rows: the first two must stay in place, and the cast promises that both
 * exist.
 */
export const [homeProject, largeProject] = projects as [Project, Project]

/** The project in which a request is made. */
export const projectOf = ({ projectId }: Pick<Call, 'projectId'>): Project =>
  find(projects, 'projectId', projectId, '小区')

const entry = ({ projectId, name, cityCode, cityName, isCertified }: Project) => ({
  projectId,
  projectName: name,
  cityCode,
  cityName,
  enable: isCertified ? '2' : '1',
})

/**
 * A project is listed for a user who has any registration there, pending or refused ones included.
 * The city list goes through a Map keyed by cityCode, so two projects in one city give one entry.
 */
export const projectServices: Services = {
  'GET /pmd/project/getProjectInfoById/:projectId': ({ params }) =>
    entry(projectOf(params as { projectId: string })),

  'GET /pmd/project/listProjectByHouse': ({ estate, user }) =>
    projects
      .filter(({ projectId }) =>
        estate.relations.some(relation => relation.personId === user.id && relation.projectId === projectId),
      )
      .map(entry),

  'GET /pmd/project/city/list': () => [
    ...new Map(projects.map(({ cityCode, cityName }) => [cityCode, { cityCode, cityName }])).values(),
  ],

  'GET /pmd/project/page/all': ({ query }) =>
    page(projects.filter(({ cityCode }) => cityCode === query.cityCode).map(entry), query),
}
