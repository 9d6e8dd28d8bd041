import { callList } from '../call'
import type { ServiceTypeNode } from './work-order'

/** The services that an order of the type can have. */
export const getServiceTree = callList<
  ServiceTypeNode,
  { type: string; isHaveDept: string; workOrderType: '1' | '2' }
>('GET /pmd/app/work/getServiceTree')

/** The services that can be reported on a patrol and have a department that looks after them. */
export const getReportServiceTree = callList<ServiceTypeNode>(
  'GET /pmd/app/patrol/getReportServiceTreeHaveDept',
)

/** What a number of stars means, and the phrases that an owner can add to it. */
export interface SatisfactionLevel {
  satisfact: number
  satisfactName: string
  satisfactText: string[]
}

export const getSatisfactionLevels = callList<SatisfactionLevel>('GET /pmd/app/work/getWorkflowSatisfact', {
  inProject: true,
})
