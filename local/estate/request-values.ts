/** Services that want the project among the values, though a header names it, too. */
const inProject = new RegExp(
  [
    'GET /pmd/(car/(page|staff/:)|car-park|Park-region|projectParCarRegister/delay/)',
    'GET /pmd/app/work/(feeList|getWorkflowSatisfact|getWorkflowButtonDetailPro)',
    'GET /app/(device-remote-inspection/report-list|remote/inspection/query|siteInspection/taskReport/page)',
    'GET /app/workflowInspectionrecord/getLatestWorkOrder',
    'GET /pmd/projectHouseDecorationAcceptanceAudit/(owner/)?(page|acceptanceViewVo)',
    'POST /app/(deviceInspectionFlowAction|maintenanceApp)/(?!staffRevoke|urgeWy|assistanceApply)',
    'POST /app/(projectDeviceFacilityRepair/evaluationWY|remote/inspection/execute)',
    'POST /pmd/app/work/(action|assignStaffTree|saveDataPro|getTree)',
    'POST /pmd/car/(delay|delayCheck|register)$',
    'DELETE /pmd/car/remove',
    'PUT /pmd/projectHouseDecoration\\w+/(approve|pay|refund|reject)',
  ]
    .map(route => `^${route}`)
    .join('|'),
)

/** What belongs to a person, whatever the estate, and the estates themselves. */
const ofNoEstate = /^\/(admin|pmd\/(project\/|user|register|mobile))/

interface Values {
  query: Record<string, unknown>
  body?: unknown
  /** The project that the headers name. */
  projectId: string
}

/**
 * What is wrong with how a request carries its values. `inAddress` names those that a POST or PUT has in its address;
 * empty: all, and there is no body.
 */
export function formProblem(method: string, path: string, inAddress: string | undefined, request: Values) {
  const hasBody = ['POST', 'PUT'].includes(method) && inAddress !== ''
  const { query, body } = request
  if (hasBody !== !!body) return hasBody ? '缺少请求体' : '请求体多余'
  if (!request.projectId && !ofNoEstate.test(path)) return '缺少请求头：PROJECT-ID'
  const stray = Object.keys(query).find(name => hasBody && !inAddress?.split('&').includes(name))
  if (stray) return `地址中的参数多余：${stray}`
  const values = { ...query, ...(body as object) } as { projectId?: string }
  return inProject.test(`${method} ${path}`) && !values.projectId ? '缺少参数：projectId' : undefined
}
