/*
 * Turns a filled-in form or a finding into a work order and supplies the choices that the forms
 * offer. Owners and staff share one save routine, built twice with a different code for a house.
 * Both it and reportFinding look up the service first and then hand the order to report together
 * with estate.orders. Ratings take another way: they go to an existing order through act.
 */
import { makeId, readTime } from '../ids'
import { staff } from '../people/people'
import { houses, positions, type Position } from '../places/houses'
import { find, Refusal, type Call, type Services } from '../services'
import { serviceTrees, services } from './service-types'
import { act, readPictures, report, type WorkOrder } from './work-order'
import { findOrder } from './work-orders'

/** Owners and staff say in different codes that the place is a house. */
const houseCodes = { owner: 2, staff: 0 }

/**
 * Lists a parent before its children, so that a place at whatever depth can be found by id. A node
 * without children ends the recursion.
 */
const allPositions = (nodes: Position[]): Position[] =>
  nodes.flatMap(node => [node, ...allPositions(node.children ?? [])])

const save =
  (origin: keyof typeof houseCodes) =>
  ({ estate, user, body }: Call) => {
    const service = services.find(({ id }) => id === body.serviceId)
    // The comparison is strict and the codes are numbers, so a regionType sent as the text "2"
    // isn't taken for an owner's house.
    const isHouse = houseCodes[origin] === body.regionType
    const position = allPositions(positions).find(({ id }) => id === body.regionId)
    const type = String(body.workOrderType)
    if (!service) throw new Refusal('请选择报事类型')
    // A house needn't be among the positions; another place must be found there.
    if (!isHouse && !position) throw new Refusal('请选择报事位置')

    // The first id of the list counts. Without a list, or with an id that isn't among the staff,
    // there is no handler and the order starts at toAssign.
    const handler = staff.find(({ id }) => id === body.handlerList?.[0])
    // A named reporter is kept apart from the registrar, who is the user of the call; without a
    // name the user is both. The || turns a 0 or NaN from the appointment into undefined. A
    // gradeSort of 2 means urgent, as text or as number.
    const order = report(estate.orders, {
      state: handler ? 'toAccept' : 'toAssign',
      handler,
      type,
      service: { id: service.id, name: service.fullName },
      place: { id: body.regionId, name: body.regionFullName, detail: body.detailedLocation },
      reporter: body.reporterName
        ? { id: body.reporterId, name: body.reporterName, phone: body.reporterPhone }
        : user,
      registrar: user,
      content: body.content,
      pictures: readPictures(body.pictureUrls),
      appointmentAt: readTime(body.appointmentTime) || undefined,
      isUrgent: String(body.gradeSort) === '2',
      linkedNo: body.workOrderLink ?? '',
      device: body.facilityName ? { name: body.facilityName, serial: body.deviceSn ?? '' } : undefined,
    })
    return order.no
  }

/** Whoever finds something amiss on an inspection or a round reports it as an order of its own. */
export function reportFinding(
  { estate, user }: Pick<Call, 'estate' | 'user'>,
  serviceId: unknown,
  finding: Pick<WorkOrder, 'place' | 'content'> & Partial<WorkOrder>,
): WorkOrder {
  const service = services.find(({ id }) => id === serviceId)
  if (!service) throw new Refusal('请选择服务类型')
  // finding is spread first so that type, service and people set here win over what it carries.
  // The type follows from the service and isn't the finder's choice.
  return report(estate.orders, {
    ...finding,
    type: service.orderType,
    service: { id: service.id, name: service.fullName },
    reporter: user,
    registrar: user,
  })
}

/**
 * Integer keys are listed in ascending order, so viewPro gives these the rule numbers 1 to 3 as
 * they stand.
 */
const typeNames: Record<string, string> = { 1: '报事报修', 2: '设备设施报事', 3: '设备保养' }

/**
 * Looks in the tree of order type 1; an unknown or missing id gives an empty list.
 */
const subTypesOf = (serviceId?: string) =>
  (serviceTrees[1]!.find(({ id }) => id === serviceId)?.children ?? []).map(({ id, serviceName }) => ({
    serviceSubId: id,
    serviceSubName: serviceName,
  }))

export const registrationServices: Services = {
  'GET /pmd/app/work/view': ({ estate, user }) => ({
    repairSeatList: estate.relations
      .filter(({ personId, auditStatus }) => personId === user.id && auditStatus === '2')
      .map(({ houseId }) => find(houses, 'houseId', houseId))
      .map(({ houseId, name }) => ({ areaId: houseId, areaName: name })),
    repairTypeList: serviceTrees[1]!.map(({ id, serviceName }) => ({ serviceId: id, serviceName })),
    repairSubTypeList: subTypesOf(serviceTrees[1]![0]?.id),
  }),

  'GET /pmd/app/work/repairSubType/:serviceId': ({ params }) => subTypesOf(params.serviceId),

  'GET /pmd/app/work/viewPro': () => ({
    workflowTypeNameList: Object.entries(typeNames).map(([type, workflowTypeName], index) => ({
      type,
      workflowTypeName,
      workflowTypeId: makeId('rule', index + 1),
    })),
    workflowGradeVoList: [
      { gradeName: '一般', gradeSort: '1' },
      { gradeName: '紧急', gradeSort: '2' },
    ],
  }),

  'GET /pmd/house/onePerson/:houseId': call => {
    const { estate, params } = call
    // Relations are filtered before the search, so that one with a status other than "2" can't be
    // found for the house.
    const { personId, personName, telephone } = find(
      estate.relations.filter(({ auditStatus }) => auditStatus === '2'),
      'houseId',
      params.houseId,
      '住户',
    )
    return { personId, personName, telephone }
  },

  'POST /pmd/app/work/saveData': save('owner'),
  'POST /pmd/app/work/saveDataPro': save('staff'),

  'POST /app/projectDeviceFacilityRepair/evaluationWY?projectId': call => {
    const { workOrderNo, ...rating } = call.body
    // nodeKey comes last so that one in the body can't replace 23, the step that leads from
    // unrated to done.
    act(findOrder(call, workOrderNo), call.user, { ...rating, nodeKey: 23 })
  },
}
