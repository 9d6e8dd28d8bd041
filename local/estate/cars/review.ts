import { makeId } from '../ids'
import { lanes } from './parking'
import { find, page, Refusal, settled, type Call, type Services } from '../services'
import { isValid, ruleFields, type CarApplication } from './cars'
import { charge, chargeNewCar } from './payments'

/** With the lanes of its car and, for a first registration, the rule that its place has already. */
function applicationView({ estate }: Call, { car, ...application }: CarApplication) {
  const first = estate.cars.find(
    other => other !== car && other.placeId && other.placeId === car.placeId && isValid(other),
  )
  const granted = lanes.filter(({ laneId }) => car.lanes.includes(laneId))
  return {
    ...car,
    ...(application.registerType === '1' && application.auditStatus === '1' && ruleFields(first?.ruleId)),
    ...application,
    firstPayableAmount: first?.receivable,
    firstActAmount: first?.payment,
    entryExitLanes: granted,
  }
}

function pendingOf(call: Call) {
  const application = find(call.estate.carApplications, 'preRegId', call.body.preRegId, '申请')
  if (application.auditStatus !== '1') throw settled()
  return application
}

export const registrationReviewServices: Services = {
  'GET /pmd/car/fetchList': call => {
    const { auditStatus } = call.query
    return page(
      call.estate.carApplications
        .filter(application => (application.auditStatus === '1') === (auditStatus === '1'))
        .map(application => applicationView(call, application)),
      call.query,
    )
  },

  'POST /pmd/car/passAudit': call => {
    const application = pendingOf(call)
    const { body, estate } = call
    if (!body.laneList) throw new Refusal('请选择可通行车道！')
    const { car } = application
    if (application.registerType === '1')
      Object.assign(car, { registerId: makeId('car', 4001 + estate.carNumber++), ...ruleFields(body.ruleId) })
    Object.assign(car, { auditStatus: 2, expTime: application.expTime, lanes: body.laneList.split(',') })
    const { receivable, payment, paymentMode } = body
    Object.assign(application, { auditStatus: '2', receivable, payment, paymentMode })
    const bill = application.registerType === '1' ? chargeNewCar : charge
    bill(estate, car, body)
  },

  'POST /pmd/car/rejectAudit': call => {
    const application = pendingOf(call)
    const { auditRemark } = call.body
    if (!auditRemark) throw new Refusal('拒绝原因不能为空')
    Object.assign(application, { auditStatus: '9', auditRemark })
    // A refused extension leaves the car as it was.
    if (application.registerType === '1') Object.assign(application.car, { auditStatus: 9, auditRemark })
  },
}
