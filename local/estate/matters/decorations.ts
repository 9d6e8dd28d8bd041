import { houseNamed } from '../places/houses'
import { day, makeId, readTime, recordNumber, timeText } from '../ids'
import { personNamed, type Person } from '../people/people'
import { isApprovedOwner } from '../people/relations'
import { photo } from '../photos'
import { homeProject } from '../places/projects'
import { find, page, Refusal, Remark, settled, type Call, type Services } from '../services'
import { acceptanceTexts, decorationRows, delayTexts, stepTexts } from '../tables/decorations'

interface Step {
  createTime: string
  phone: string
  content: string
  reason?: string
}

export interface Decoration {
  decorationAuditId: string
  decorationNo: string
  personId: string
  projectId: string
  projectName: string
  houseId: string
  blockHouseName: string
  /** "1" by a company, "2" by the owner. */
  decorationType: string
  /** "1" the owner applies, "2" an agent. */
  conductType: string
  startTime: string
  endTime: string
  content: string
  /** 0 under review, 2 refused, 3 withdrawn, 4 deposit unpaid, 5 deposit paid. */
  pageCardStatus: number
  delFlag: string
  /** Paths of the pictures of each document, joined by ",". */
  [material: string]: unknown
}

/** A delay or an acceptance that is asked for, with a status of its own. */
export interface FollowUp {
  id: string
  decorationAuditId: string
  pageCardStatus: number
  delayMonth?: number
}

/** Everything about the renovations of an estate. */
export interface Decorations {
  applications: Decoration[]
  delays: FollowUp[]
  acceptances: FollowUp[]
  /** The steps of an application with its delays and its acceptance, oldest first, by the application's id. */
  history: Map<string, Step[]>
}

const isOver = (status: number) => status === 2 || status === 3

const materials = {
  propertyOwnerCert: [photo('door')],
  propertyCert: [photo('door')],
  decorationContract: [photo('repaired'), photo('tap')],
  personalIdentity: [photo('face')],
}

const materialTexts = Object.fromEntries(
  Object.entries(materials).map(([field, paths]) => [field, paths.join()]),
)

export function seedDecorations(): Decorations {
  const decorations: Decorations = { applications: [], delays: [], acceptances: [], history: new Map() }
  decorationRows.forEach((row, index) => {
    const { owner, house, status, decorationType = '1', content, begins, days, reason } = row
    const { id, phone } = personNamed(owner)
    const { houseId, projectId, name } = houseNamed(house)
    const decorationAuditId = makeId('renovation', index + 1)
    const startsAt = Date.now() + begins * day
    decorations.applications.push({
      decorationAuditId,
      decorationNo: recordNumber('ZX', startsAt, index + 1),
      personId: id,
      projectId,
      projectName: homeProject.name,
      houseId,
      blockHouseName: name,
      decorationType,
      conductType: '1',
      startTime: `${timeText(startsAt).slice(0, 10)} 00:00:00`,
      endTime: `${timeText(startsAt + days * day).slice(0, 10)} 23:59:59`,
      content,
      pageCardStatus: status,
      delFlag: '0',
      ...materialTexts,
    })
    const texts = [stepTexts[0], status === 5 && stepTexts[4], status && stepTexts[status]]
    for (const [list, state, names, number] of [
      [decorations.delays, row.delay, delayTexts, 1001],
      [decorations.acceptances, row.acceptance, acceptanceTexts, 2001],
    ] as const) {
      if (state === undefined) continue
      list.push({ id: makeId('renovation', number + index), decorationAuditId, pageCardStatus: state })
      texts.push(names[0], state && names[state])
    }
    const steps = texts.filter(text => !!text) as string[]
    decorations.history.set(
      decorationAuditId,
      steps.map((text, step) => ({
        createTime: timeText(Math.min(startsAt, Date.now()) - (steps.length - step) * day),
        phone,
        content: text,
        reason: isOver(status) && step === steps.length - 1 ? reason : undefined,
      })),
    )
  })
  return decorations
}

const isOpen = (list: FollowUp[], { decorationAuditId }: Decoration) =>
  list.some(entry => entry.decorationAuditId === decorationAuditId && entry.pageCardStatus === 0)

/** Owners see their own applications, staff all. */
const mine = ({ estate, user }: Pick<Call, 'estate' | 'user'>) =>
  estate.decorations.applications.filter(({ personId }) => user.post || personId === user.id)

const applicationOf = (call: Call, id: unknown) => find(mine(call), 'decorationAuditId', id, '装修申请')

const sent = ({ estate }: Call, application: Decoration) => ({
  ...application,
  isDelayAudit: Number(isOpen(estate.decorations.delays, application)),
  isAcceptanceAudit: Number(
    estate.decorations.acceptances.some(
      ({ decorationAuditId, pageCardStatus }) =>
        decorationAuditId === application.decorationAuditId && !isOver(pageCardStatus),
    ),
  ),
})

type FollowUps = 'delays' | 'acceptances'
const idFields = { delays: 'delayAuditId', acceptances: 'acceptanceAuditId' } as const

/** A delay or an acceptance with what its application says. */
const sentFollowUp = (call: Call, list: FollowUps, { id, ...record }: FollowUp) => ({
  ...sent(call, applicationOf(call, record.decorationAuditId)),
  ...record,
  [idFields[list]]: id,
})

const followUpOf = ({ estate }: Call, list: FollowUps, id: unknown) =>
  find(estate.decorations[list], 'id', id, '申请')

const followUp = (list: FollowUps) => (call: Call) =>
  sentFollowUp(call, list, followUpOf(call, list, call.params.id))

/** Code of a tab → the states that it shows. */
const ownerTabs: Record<string, number[]> = { 0: [0], 1: [2], 2: [4, 6], 3: [5, 7], 4: [3] }
const staffTabs: Record<string, number[]> = { 0: [0], 1: [2, 3], 2: [4, 6], 3: [5, 7] }
const delayTabs: Record<string, number[]> = { 0: [0], 1: [1], 2: [2], 3: [3] }

const inTab =
  (tabs: Record<string, number[]>, { query }: Call) =>
  ({ pageCardStatus }: { pageCardStatus: number }) =>
    !query.status || !!tabs[query.status]?.includes(pageCardStatus)

const applicationPage = (tabs: Record<string, number[]>) => (call: Call) =>
  page(
    mine(call)
      .filter(inTab(tabs, call))
      .map(application => sent(call, application)),
    call.query,
  )

const followUpPage = (list: FollowUps, tabs: Record<string, number[]>) => (call: Call) => {
  const ids = new Set(mine(call).map(({ decorationAuditId }) => decorationAuditId))
  return page(
    call.estate.decorations[list]
      .filter(({ decorationAuditId }) => ids.has(decorationAuditId))
      .filter(inTab(tabs, call))
      .map(record => sentFollowUp(call, list, record)),
    call.query,
  )
}

function note({ estate, user }: Call, decorationAuditId: string, content: string, reason?: string) {
  const steps = estate.decorations.history.get(decorationAuditId) ?? []
  estate.decorations.history.set(decorationAuditId, steps)
  steps.push({ createTime: timeText(Date.now()), phone: user.phone, content, reason })
}

/** Moves a record on from the one state in which that can be done. */
function move(
  call: Call,
  record: { decorationAuditId: string; pageCardStatus: number },
  [from, to]: [from: number, to: number],
  texts: Record<number, string>,
) {
  if (record.pageCardStatus !== from) throw settled()
  record.pageCardStatus = to
  note(call, record.decorationAuditId, texts[to]!, call.body.auditReason)
}

const decideApplication = (from: number, to: number) => (call: Call) => {
  move(call, applicationOf(call, call.body.decorationAuditId), [from, to], stepTexts)
}

const decideFollowUp = (list: FollowUps, from: number, to: number) => (call: Call) => {
  const record = followUpOf(call, list, call.body[idFields[list]])
  move(call, record, [from, to], list === 'delays' ? delayTexts : acceptanceTexts)
  return record
}

/** The owner's houses that have no renovation under way. */
function openHouses({ estate }: Pick<Call, 'estate'>, user: Person) {
  const busy = estate.decorations.applications
    .filter(
      ({ pageCardStatus, decorationAuditId }) =>
        !isOver(pageCardStatus) &&
        !estate.decorations.acceptances.some(
          acceptance => acceptance.decorationAuditId === decorationAuditId && acceptance.pageCardStatus === 7,
        ),
    )
    .map(({ houseId }) => houseId)
  return estate.relations.filter(
    relation =>
      relation.personId === user.id && isApprovedOwner(relation) && !busy.includes(relation.houseId),
  )
}

function apply(call: Call) {
  const { estate, user, body } = call
  const { decorations } = estate
  const house = openHouses(call, user).find(({ houseId }) => houseId === body.houseId)
  if (!house) throw new Refusal('该房屋已有装修申请')
  if (!body.startTime || body.endTime < body.startTime) throw new Refusal('装修时间有误')
  const earlier = body.decorationAuditId ? applicationOf(call, body.decorationAuditId) : undefined
  if (earlier) decorations.applications.splice(decorations.applications.indexOf(earlier), 1)
  const number = decorations.applications.length + 101
  const application: Decoration = {
    ...(body as Decoration),
    decorationAuditId: earlier?.decorationAuditId ?? makeId('renovation', number),
    decorationNo: earlier?.decorationNo ?? recordNumber('ZX', Date.now(), number),
    personId: user.id,
    projectId: house.projectId,
    projectName: homeProject.name,
    blockHouseName: [house.buildingName, house.unitName, house.houseName].join(''),
    delFlag: '0',
    pageCardStatus: 0,
  }
  decorations.applications.unshift(application)
  note(call, application.decorationAuditId, stepTexts[0]!)
}

/** The works that have begun and whose acceptance nobody has asked for yet. */
const acceptable = (call: Call) =>
  mine(call)
    .map(application => sent(call, application))
    .filter(({ pageCardStatus, isAcceptanceAudit }) => pageCardStatus === 5 && !isAcceptanceAudit)

/** Asking for the acceptance takes back a delay that is still under review. */
function applyAcceptance(call: Call) {
  const { decorations } = call.estate
  const { decorationAuditId } = find(
    acceptable(call),
    'decorationAuditId',
    call.body.decorationAuditId,
    '可验收的装修',
  )
  const earlier = call.body.acceptanceAuditId && followUpOf(call, 'acceptances', call.body.acceptanceAuditId)
  if (earlier) earlier.pageCardStatus = 0
  else {
    const id = makeId('renovation', 4001 + decorations.acceptances.length)
    decorations.acceptances.unshift({ id, decorationAuditId, pageCardStatus: 0 })
  }
  for (const delay of decorations.delays)
    if (delay.decorationAuditId === decorationAuditId && delay.pageCardStatus === 0)
      move(call, delay, [0, 3], delayTexts)
  note(call, decorationAuditId, acceptanceTexts[0]!)
}

const audit = '/pmd/projectHouseDecorationAudit'
const delayAudit = '/pmd/projectHouseDecorationDelayAudit'
const acceptanceAudit = '/pmd/projectHouseDecorationAcceptanceAudit'

export const decorationServices: Services = {
  [`GET ${audit}/owner/decorationApplyView`]: call => {
    const houseList = openHouses(call, call.user).map(({ houseId, buildingName, unitName, houseName }) => ({
      houseId,
      blockHouseName: `${buildingName}${unitName}${houseName}`,
    }))
    return houseList.length ? { houseList } : new Remark('您没有可以申请装修的房屋', { houseList })
  },
  [`GET ${audit}/owner/page`]: applicationPage(ownerTabs),
  [`GET ${audit}/page`]: applicationPage(staffTabs),
  [`GET ${audit}/:id`]: call => sent(call, applicationOf(call, call.params.id)),
  [`GET ${audit}/historicalRecord`]: call => {
    const { decorationAuditId } = applicationOf(call, call.query.decorationAuditId)
    return call.estate.decorations.history.get(decorationAuditId)
  },
  [`POST ${audit}/owner/decorationApply`]: apply,
  [`POST ${audit}/owner/applyAgain`]: apply,
  [`PUT ${audit}/owner/revocation?`]: call =>
    move(call, applicationOf(call, call.query.decorationAuditId), [0, 3], stepTexts),
  [`PUT ${audit}/approve`]: decideApplication(0, 4),
  [`PUT ${audit}/pay`]: decideApplication(4, 5),
  [`PUT ${audit}/reject`]: decideApplication(0, 2),

  [`POST ${audit}/owner/applyDelay?`]: call => {
    const application = applicationOf(call, call.query.decorationAuditId)
    const { delays } = call.estate.decorations
    if (isOpen(delays, application)) throw new Refusal('该房屋已有延期申请')
    delays.unshift({
      id: makeId('renovation', 3001 + delays.length),
      decorationAuditId: application.decorationAuditId,
      pageCardStatus: 0,
      delayMonth: Number(call.query.delayMonth),
    })
    note(call, application.decorationAuditId, delayTexts[0]!)
  },
  [`GET ${delayAudit}/page`]: followUpPage('delays', delayTabs),
  [`GET ${delayAudit}/:id`]: followUp('delays'),
  [`PUT ${delayAudit}/approve`]: call => {
    const { decorationAuditId, delayMonth = 1 } = decideFollowUp('delays', 0, 1)(call)
    const application = applicationOf(call, decorationAuditId)
    const end = new Date(readTime(application.endTime))
    end.setMonth(end.getMonth() + delayMonth)
    application.endTime = timeText(end.getTime())
  },
  [`PUT ${delayAudit}/reject`]: call => void decideFollowUp('delays', 0, 2)(call),

  [`GET ${acceptanceAudit}/owner/page`]: followUpPage('acceptances', ownerTabs),
  [`GET ${acceptanceAudit}/page`]: followUpPage('acceptances', staffTabs),
  [`GET ${acceptanceAudit}/owner/acceptanceViewVo`]: call => {
    const applications = acceptable(call)
    return applications.length ? applications : new Remark('您没有可以验收的装修', applications)
  },
  [`GET ${acceptanceAudit}/:id`]: followUp('acceptances'),
  [`POST ${acceptanceAudit}/owner/acceptanceApply`]: applyAcceptance,
  [`POST ${acceptanceAudit}/owner/applyAgain`]: applyAcceptance,
  [`PUT ${acceptanceAudit}/owner/revocation?`]: call => {
    const record = followUpOf(call, 'acceptances', call.query.acceptanceAuditId)
    applicationOf(call, record.decorationAuditId)
    move(call, record, [0, 3], acceptanceTexts)
  },
  [`PUT ${acceptanceAudit}/approve`]: call => void decideFollowUp('acceptances', 0, 6)(call),
  [`PUT ${acceptanceAudit}/refund`]: call => void decideFollowUp('acceptances', 6, 7)(call),
  [`PUT ${acceptanceAudit}/reject`]: call => void decideFollowUp('acceptances', 0, 2)(call),
}
