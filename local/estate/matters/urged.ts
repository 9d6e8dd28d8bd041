import type { Estate } from '..'
import { makeId, timeText } from '../ids'
import { personNamed, staff, type Person } from '../people/people'
import { approvedOwner } from '../people/relations'
import { houseNamed } from '../places/houses'
import { find, page, Refusal, type Call, type Services } from '../services'
import { urgedRows } from '../tables/bills'
import { arrears } from './bills'

/** A reminder of a house in arrears. */
export interface Urged {
  urgedId: string
  houseId: string
  /** "9" awaits assignment, "0" in progress, "2" succeeded, "1" stopped. */
  status: string
  staff?: Person
  /** What was paid, after a success. */
  paid?: number
  remark?: string
  details: { createTime: string; remark: string }[]
}

const record = (remark: string) => ({ createTime: timeText(Date.now()), remark })

export const seedUrged = (): Urged[] =>
  urgedRows.map(({ house, status, by, paid, remark }, index) => ({
    urgedId: makeId('urge', index + 1),
    houseId: houseNamed(house).houseId,
    status,
    staff: by ? personNamed(by) : undefined,
    paid,
    remark,
    details: by ? [record(`已分配给${by}`)] : [],
  }))

function viewOf(estate: Estate, { staff, details, ...urged }: Urged) {
  const { houseId, paid } = urged
  const owner = approvedOwner(estate.relations, houseId)
  const months = new Set(
    estate.bills.filter(bill => bill.houseId === houseId && !bill.isPaid).map(({ month }) => month),
  )
  return {
    ...urged,
    buildingName: owner?.buildingName,
    unitName: owner?.unitName,
    houseName: owner?.houseName,
    personId: owner?.personId,
    personName: owner?.personName,
    telephone: owner?.telephone,
    uncollected: Number((paid ?? arrears(estate.bills, { houseId })).toFixed(2)),
    arrearsDuration: months.size,
    staffId: staff?.id,
    staffName: staff?.name,
    details,
  }
}

function running(call: Call) {
  const { houseId, urgedId } = call.body
  const { urged } = call.estate
  const found = urgedId ? find(urged, 'urgedId', urgedId, '催缴') : find(urged, 'houseId', houseId, '催缴')
  if (['1', '2'].includes(found.status)) throw new Refusal('该催缴已结束')
  return found
}

function monthBills({ bills }: Estate, houseId: string) {
  const mapList: Record<string, Record<string, object[]>> = {}
  for (const { month, feeName, amount } of bills.filter(bill => bill.houseId === houseId && !bill.isPaid)) {
    ;((mapList[month] ??= {})[feeName] ??= []).push({ feeName, payAbleAmount: amount })
  }
  return { mapList }
}

export const urgedServices: Services = {
  'GET /pmd/urgedPayment/page': call => {
    const { status, all } = call.query
    return page(
      call.estate.urged
        .filter(urged => (all === '1' || urged.staff === call.user) && (!status || urged.status === status))
        .map(urged => viewOf(call.estate, urged)),
      call.query,
    )
  },

  'GET /pmd/urgedPayment/detail': ({ estate, query }) =>
    viewOf(estate, find(estate.urged, 'urgedId', query.urgedId, '催缴')),

  'POST /pmd/urgedPayment/endUrged': call => {
    const { remark } = call.body
    Object.assign(running(call), { status: '1', remark })
  },

  'POST /pmd/urgedPayment/feedback': call => {
    running(call).details.unshift(record(call.body.remark))
  },

  /** In other hands it goes on as another one. */
  'POST /pmd/urgedPayment/urged': call => {
    const urged = running(call)
    const person = find(staff, 'id', call.body.staffId, '员工')
    urged.details.unshift(record(`已分配给${person.name}`))
    const urgedId = makeId('urge', 1000 + Number(urged.urgedId.slice(-9)))
    Object.assign(urged, { urgedId, status: '0', staff: person })
    return urgedId
  },

  'GET /pmd/billingInfo/urgedExpenseDetail/:urgedId': ({ estate, params }) =>
    monthBills(estate, find(estate.urged, 'urgedId', params.urgedId, '催缴').houseId),

  'GET /pmd/billingInfo/list-on-promotion/:houseId': ({ estate, params }) =>
    monthBills(estate, params.houseId!),
}
