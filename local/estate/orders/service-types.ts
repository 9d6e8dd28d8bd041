/*
 * Builds the catalogue of services from table rows once, when the module loads, and answers the
 * app's questions about it. The trees keep groups and services on two levels for choosing, while
 * services lists the leaves flat for lookup by id. Both hold the same ids, so an id picked from a
 * tree finds its entry in the list.
 */
import { makeId } from '../ids'
import { homeProject } from '../places/projects'
import type { Services } from '../services'
import { feeNames, satisfactionRows, serviceRows, unattendedServices } from '../tables/service-types'

export interface ServiceType {
  id: string
  serviceName: string
  /**
   * Set on groups and absent on the services below them.
   */
  serviceTypeName?: string
  children?: ServiceType[]
}

/**
 * Groups and services draw from one counter, a group before its services: the first group is 1,
 * its services follow from 2. A row inserted in the table therefore shifts the ids behind it.
 */
let types = 0
const newType = (serviceName: string) => ({ id: makeId('service', ++types), serviceName })

/**
 * The keys are order types as text; serviceTrees[1] works too, because a number used as a key
 * becomes text.
 */
export const serviceTrees: Record<string, ServiceType[]> = Object.fromEntries(
  Object.entries(serviceRows).map(([orderType, groups]) => [
    orderType,
    Object.entries(groups).map(([group, services]) => ({
      ...newType(group),
      serviceTypeName: group,
      children: services.map(newType),
    })),
  ]),
)

/** Every service that an order can have, with the name of its whole path. */
export const services = Object.entries(serviceTrees).flatMap(([orderType, groups]) =>
  groups.flatMap(group =>
    (group.children ?? []).map(({ id, serviceName }) => ({
      id,
      orderType,
      serviceName,
      fullName: `${group.serviceName}-${serviceName}`,
    })),
  ),
)

/**
 * A tree request without workOrderType gets tree "1", and an unknown type an empty list. Filtering
 * out unattended services works on copies of the groups, so the shared trees stay whole, and a
 * group left without services drops out.
 */
export const serviceTypeServices: Services = {
  'GET /pmd/app/work/getServiceTree': ({ query }) => serviceTrees[query.workOrderType ?? '1'] ?? [],

  'GET /pmd/app/patrol/getReportServiceTreeHaveDept': () =>
    serviceTrees[1]!
      .map(group => ({
        ...group,
        children: group.children?.filter(({ serviceName }) => !unattendedServices.includes(serviceName)),
      }))
      .filter(({ children }) => children?.length),

  'GET /app/projectWorkflowServiceTree/wy/tree/:projectId': () => Object.values(serviceTrees).flat(),

  'GET /pmd/app/work/isRelatedDepartment': ({ query }) =>
    services.some(
      ({ id, serviceName }) => id === query.serviceId && !unattendedServices.includes(serviceName),
    ),

  'GET /pmd/app/work/feeList': () =>
    feeNames.map((feeName, index) => ({
      feeId: makeId('fee', index + 1),
      feeName,
      projectId: homeProject.projectId,
    })),

  'GET /pmd/app/work/getWorkflowSatisfact': () =>
    satisfactionRows.map(([satisfactName, satisfactText], index) => ({
      satisfact: index + 1,
      satisfactName,
      satisfactText,
    })),
}
