import { call, callList } from '../call'

export interface RepairType {
  serviceId: string
  serviceName: string
}

export interface RepairSubType {
  serviceSubId: string
  serviceSubName: string
}

/** What an owner can report: the own houses, the types, and the sub-types of the first one. */
export const getRepairRegisterData = call<{
  repairSeatList: { areaId: string; areaName: string }[]
  repairTypeList: RepairType[]
  repairSubTypeList: RepairSubType[]
}>('GET /pmd/app/work/view', {
  empty: { repairSeatList: [], repairTypeList: [], repairSubTypeList: [] },
})

export const getRepairSubTypes = callList<RepairSubType, { serviceId: string }>(
  'GET /pmd/app/work/repairSubType/:serviceId',
)

/** Gives the number of the new order. */
export const saveOwnerRepair = call<string, Record<string, unknown>>('POST /pmd/app/work/saveData')

export interface WorkflowType {
  workflowTypeId: string
  workflowTypeName: string
  type: number | string
}

export interface UrgencyGrade {
  gradeName: string
  gradeSort: number | string
}

/** What staff of the organisation can register. */
export const getRepairViewPro = call<
  { workflowTypeNameList: WorkflowType[]; workflowGradeVoList: UrgencyGrade[] },
  { orgId: string }
>('GET /pmd/app/work/viewPro', { empty: { workflowTypeNameList: [], workflowGradeVoList: [] } })

/** Who lives in a house and can be asked about it. */
export const getHousePerson = call<
  { personName: string; telephone: string; personId: string },
  { houseId: string }
>('GET /pmd/house/onePerson/:houseId', { empty: { personName: '', telephone: '', personId: '' } })
