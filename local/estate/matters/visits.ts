import { houseNamed } from '../places/houses'
import { hour, makeId, timeText } from '../ids'
import { personNamed, type Person } from '../people/people'
import { Refusal, find, settled, staffOnly, type Call, type Services } from '../services'
import { visitRows } from '../tables/visits'

export interface Visit {
  visitId: string
  projectId: string
  /** "0" waits for the owner, "1" for the estate, "2" passed, "9" refused. */
  auditStatus: string
  visitorId: string
  visitorName: string
  mobileNo: string
  visitorType: string
  /** "1" by the staff, "2" by a resident, "3" by the visitor. */
  registerType: string
  visitHouseId: string
  buildingName: string
  unitName: string
  houseName: string
  visitPersonId: string
  beVisitorName: string
  beVisitTelephone: string
  reason: string
  rejectReason?: string
  plateNumber?: string
  /** When a visit that recurs takes place. */
  period?: string
  startTime: string
  endTime: string
  entourageList: { personName: string; mobileNo: string }[]
  personCount: number
  isLeave: string
  isAutoDelay: number
  createTime: string
}

/** Newest first. */
export const seedVisits = (): Visit[] =>
  visitRows.map((row, index) => {
    const { visitor, type, status, house, host, hours, companions = [], ...more } = row
    const { houseId, projectId, buildingName, unitName, houseName } = houseNamed(house)
    const { id, phone } = personNamed(host)
    const startsAt = Date.now() + hours * hour
    return {
      visitId: makeId('visit', index + 1),
      projectId,
      auditStatus: status,
      visitorId: makeId('resident', 90_001 + index),
      visitorName: visitor,
      mobileNo: `137${String(50001234 + index * 1111)}`,
      visitorType: type,
      registerType: status === '0' ? '3' : '2',
      visitHouseId: houseId,
      buildingName,
      unitName,
      houseName,
      visitPersonId: id,
      beVisitorName: host,
      beVisitTelephone: phone,
      reason: '',
      startTime: timeText(startsAt),
      endTime: timeText(startsAt + (more.period ? 60 * 24 : 8) * hour),
      entourageList: companions.map((personName, number) => ({
        personName,
        mobileNo: `137${String(60001234 + index * 1111 + number)}`,
      })),
      personCount: companions.length,
      isLeave: '0',
      isAutoDelay: 0,
      createTime: timeText(startsAt - 26 * hour),
      ...more,
    }
  })

const visitOf = ({ estate }: Call, visitId: unknown) => find(estate.visits, 'visitId', visitId, '访客记录')

/** Owners of the visited house and whoever is visited there. */
const isHost = ({ estate }: Call, user: Person, visit: Visit) =>
  visit.visitPersonId === user.id ||
  estate.relations.some(
    ({ houseId, personId, householdType, auditStatus }) =>
      houseId === visit.visitHouseId && personId === user.id && householdType === '1' && auditStatus === '2',
  )

export const visitServices: Services = {
  'GET /pmd/visitor/:visitId': call => {
    const visit = visitOf(call, call.params.visitId)
    if (!call.user.post && !isHost(call, call.user, visit)) throw new Refusal('访客记录不存在')
    return visit
  },

  'PUT /pmd/visitor/staff/pass/:visitId': call => {
    staffOnly(call)
    const visit = visitOf(call, call.params.visitId)
    if (visit.auditStatus !== '1') throw settled()
    Object.assign(visit, { auditStatus: '2', isAutoDelay: Number(call.query.isAutoDelay) })
  },

  'PUT /pmd/visitor/pass-audit': call => {
    const visit = visitOf(call, call.body.visitId)
    if (!isHost(call, call.user, visit)) throw new Refusal('您没有操作权限')
    if (visit.auditStatus !== '0') throw settled()
    visit.auditStatus = '1'
  },

  // Owners refuse what waits for them, staff what waits for the estate.
  'PUT /pmd/visitor/reject-audit': call => {
    const visit = visitOf(call, call.body.visitId)
    if (!call.user.post && !isHost(call, call.user, visit)) throw new Refusal('您没有操作权限')
    if (visit.auditStatus !== (call.user.post ? '1' : '0')) throw settled()
    Object.assign(visit, { auditStatus: '9', rejectReason: call.body.rejectReason ?? '' })
  },
}
