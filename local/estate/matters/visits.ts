/*
 * Keeps an estate's visitor records and answers residents' and staff's requests about them. A
 * record comes from a table row or from a resident's invitation, and the handlers look it up by id
 * in estate.visits and change it in place. Its audit status decides which step may follow: "0"
 * goes to "1" or "9", "1" goes to "2" or "9", and a request made in another state throws. The
 * lists filter first, then double the time window, then cut out a page. The entry code reads the
 * same status, so a decision shows there at the next request.
 */
import QRCode from 'qrcode'
import { hour, makeId, readTime, timeText } from '../ids'
import { ownsHouse, personByPhone } from '../people/relations'
import { houseNamed, houses } from '../places/houses'
import { personNamed } from '../people/people'
import { find, page, Refusal, settled, type Call, type Services } from '../services'
import { visitRows } from '../tables/visits'
import { parkingServices } from '../cars/parking'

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
  /**
   * Set together with status "9". The staff route demands a text, while reject-audit stores an
   * empty one if none was sent.
   */
  rejectReason?: string
  plateNumber?: string
  /** When a visit that recurs takes place. */
  period?: string
  startTime: string
  endTime: string
  picUrl?: string
  parkId?: string
  isFace?: string
  entourageList: { personName: string; mobileNo: string }[]
  /**
   * Taken from the length of entourageList, so the visitor isn't counted: two companions give 2.
   */
  personCount: number
  /**
   * An invitation starts at "0". The value "1" stops the entry code from being drawn even before
   * endTime.
   */
  isLeave: string
  isAutoDelay: number
  createTime: string
}

/** Newest first. */
export const seedVisits = (): Visit[] =>
  visitRows.map((row, index) => {
    // What stays in more is spread last into the record, so a row can add optional fields such as
    // period and replaces a default of the same name.
    const { visitor, type, status, house, host, hours, companions = [], ...more } = row
    const { houseId, projectId, buildingName, unitName, houseName } = houseNamed(house)
    const { id, phone } = personNamed(host)
    // Counted from now, so a negative number lies in the past. With hours = -2 and no period, the
    // visit began two hours ago and ends in six; with a period it ends 60 * 24 hours, or 60 days,
    // after its start.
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
export const isHost = (call: Call, visit: Visit) =>
  visit.visitPersonId === call.user.id || ownsHouse(call, visit.visitHouseId)

/** Visits to where the user is at home. */
const hosted = (call: Call, status?: string) =>
  call.estate.visits.filter(visit => isHost(call, visit) && (!status || visit.auditStatus === status))

/** As the detail and the lists send it: the window stands in two pairs of fields. */
const sent = (visit: Visit) => ({ ...visit, passBeginTime: visit.startTime, passEndTime: visit.endTime })

/**
 * A text of 16 characters, the length of YYYY-MM-DD HH:mm, lacks its seconds and gets ":00"; other
 * lengths pass unchanged.
 */
const seconds = (time: string) => (time.length === 16 ? `${time}:00` : time)

/** A resident invites: the estate decides. */
function invite({ estate, user, body }: Call): Visit {
  // phone and name are taken out so that they don't reach the stored record through rest;
  // personName and timeRange go in under other field names below.
  const { timeRange, personName, phone: _phone, name: _name, ...rest } = body
  // A missing range becomes an empty list, so begin and end are undefined and the next check
  // refuses the request instead of the destructuring failing.
  const [begin, end] = (timeRange ?? []) as string[]
  if (!personName || !body.mobileNo || !begin || !end) throw new Refusal('访客信息不完整')
  // An end equal to the beginning is refused as well.
  if (readTime(end) <= readTime(begin)) throw new Refusal('访问时间有误')
  const { houseId, projectId, buildingName, unitName, houseName } = find(
    houses,
    'houseId',
    body.visitHouseId,
    '房屋',
  )
  // The rest of the body is spread first so that the fields below win: a client can't choose its
  // own auditStatus, host or personCount. Fields not set here, such as visitorType, mobileNo and
  // reason, come through from the body. The numbers follow the present length of the list: with 12
  // visits stored, the new one is visit 13 and its visitor is resident 91012.
  return {
    ...(rest as Visit),
    visitId: makeId('visit', estate.visits.length + 1),
    projectId,
    auditStatus: '1',
    visitorId: makeId('resident', 91_000 + estate.visits.length),
    visitorName: personName,
    registerType: '2',
    visitHouseId: houseId,
    buildingName,
    unitName,
    houseName,
    visitPersonId: user.id,
    beVisitorName: user.name,
    beVisitTelephone: user.phone,
    startTime: seconds(begin),
    endTime: seconds(end),
    entourageList: body.entourageList ?? [],
    personCount: body.entourageList?.length ?? 0,
    isLeave: '0',
    isAutoDelay: 0,
    createTime: timeText(Date.now()),
  }
}

export const visitServices: Services = {
  'GET /pmd/visitor/staff/page': call => {
    const { auditStatus } = call.query
    // Without auditStatus in the query, the project's visits match whatever their state.
    const visits = call.estate.visits.filter(
      visit => visit.projectId === call.projectId && (!auditStatus || visit.auditStatus === auditStatus),
    )
    return page(visits.map(sent), call.query)
  },

  // What residents registered themselves, and all that comes to their houses.
  'GET /pmd/visitor/invitation/page': call =>
    page(
      hosted(call, call.query.status)
        .filter(({ visitPersonId, registerType }) => visitPersonId === call.user.id && registerType === '2')
        .map(sent),
      call.query,
    ),
  'GET /pmd/visitor/pageByPerson': call => page(hosted(call, call.query.status).map(sent), call.query),

  'GET /pmd/visitor/getAllParks': call =>
    (parkingServices['GET /pmd/car-park/list']!(call) as object[]).map(park => ({
      ...park,
      hasPublic: true,
    })),

  'GET /pmd/visitor/visitorLabel': () =>
    ['探亲访友', '家政保洁', '装修施工', '送货上门'].map(labelName => ({ labelName })),

  'GET /pmd/visitor/getVisitorInfoByMobileNoPicUrl': call => {
    const person = personByPhone(call, call.query.mobileNo)
    // For an unknown number person is undefined, so the faces aren't asked and picUrl stays
    // undefined.
    return { picUrl: person && call.estate.faces.of(person.personId).picUrl }
  },

  'POST /pmd/visitor/register': call => {
    const visit = invite(call)
    // Storing comes after invite, which reads the length of the list for its ids. The front is the
    // place for new visits, as the seeds are ordered that way too.
    call.estate.visits.unshift(visit)
    return visit.visitId
  },

  // The doors read the visit's id; they open for nothing that isn't passed, or is over.
  'GET /pmd/device/qr-code/visitor/:visitId': async call => {
    const visit = visitOf(call, call.params.visitId)
    // A visit that ends at this very moment counts as over. startTime isn't compared here, just
    // sent along as beginTime.
    const isOpen = visit.auditStatus === '2' && visit.isLeave !== '1' && readTime(visit.endTime) > Date.now()
    return {
      imgBase64: isOpen ? await QRCode.toDataURL(`visit:${visit.visitId}`, { width: 480, margin: 2 }) : '',
      beginTime: visit.startTime,
      endTime: visit.endTime,
      deviceAlias: '东门人行道闸、1栋2单元大堂',
      deviceName: 'GATE-01',
    }
  },

  'GET /pmd/visitor/:visitId': call => {
    // The detail goes without building and unit but keeps houseName. sent() returns a copy, so the
    // stored record still has both.
    const { buildingName: _building, unitName: _unit, ...visit } = sent(visitOf(call, call.params.visitId))
    return visit
  },

  'PUT /pmd/visitor/staff/reject': call => {
    const visit = visitOf(call, call.body.visitId)
    // A second decision on the same visit finds "2" or "9" here and throws, so a settled visit
    // keeps its outcome.
    if (visit.auditStatus !== '1') throw settled()
    // Checked before the change, so a refusal without a reason leaves the visit waiting at "1".
    if (!call.body.rejectReason) throw new Refusal('请输入拒绝原因')
    Object.assign(visit, { auditStatus: '9', rejectReason: call.body.rejectReason })
  },

  'PUT /pmd/visitor/staff/pass/:visitId?': call => {
    const visit = visitOf(call, call.params.visitId)
    if (visit.auditStatus !== '1') throw settled()
    // The query carries text and the record a number: "1" is stored as 1.
    Object.assign(visit, { auditStatus: '2', isAutoDelay: Number(call.query.isAutoDelay) })
  },

  'PUT /pmd/visitor/pass-audit': call => {
    const visit = visitOf(call, call.body.visitId)
    if (visit.auditStatus !== '0') throw settled()
    // This consent doesn't pass the visit yet. It now waits at "1" for one of the staff routes,
    // and no entry code is drawn until then.
    visit.auditStatus = '1'
  },

  // Owners refuse what waits for them, staff what waits for the estate.
  'PUT /pmd/visitor/reject-audit': call => {
    const visit = visitOf(call, call.body.visitId)
    // One route serves both sides: a user with a post must find "1", a user without one "0". Staff
    // who refuse a visit still at "0" therefore get the settled error.
    if (visit.auditStatus !== (call.user.post ? '1' : '0')) throw settled()
    Object.assign(visit, { auditStatus: '9', rejectReason: call.body.rejectReason ?? '' })
  },
}
