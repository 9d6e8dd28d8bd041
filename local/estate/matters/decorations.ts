import { houseNamed } from '../places/houses'
import { day, makeId, timeText } from '../ids'
import { personNamed, type Person } from '../people/people'
import { photo } from '../photos'
import { homeProject } from '../places/projects'
import { find, Refusal, Remark, type Call, type Services } from '../services'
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
      decorationNo: `ZX${timeText(startsAt).slice(0, 10).replaceAll('-', '')}${String(index + 1).padStart(4, '0')}`,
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

/** Owners see their own applications, staff all. */
function applicationOf({ estate, user }: Pick<Call, 'estate' | 'user'>, id: unknown): Decoration {
  const application = find(estate.decorations.applications, 'decorationAuditId', id, '装修申请')
  if (!user.post && application.personId !== user.id) throw new Refusal('装修申请不存在')
  return {
    ...application,
    isDelayAudit: Number(isOpen(estate.decorations.delays, application)),
    isAcceptanceAudit: Number(
      estate.decorations.acceptances.some(
        ({ decorationAuditId, pageCardStatus }) =>
          decorationAuditId === application.decorationAuditId && !isOver(pageCardStatus),
      ),
    ),
  }
}

const isOpen = (delays: FollowUp[], { decorationAuditId }: Decoration) =>
  delays.some(delay => delay.decorationAuditId === decorationAuditId && delay.pageCardStatus === 0)

/** A delay or an acceptance with what its application says. */
const followUp = (list: 'delays' | 'acceptances', field: string) => (call: Call) => {
  const { id, ...record } = find(call.estate.decorations[list], 'id', call.params.id, '申请')
  return { ...applicationOf(call, record.decorationAuditId), ...record, [field]: id }
}

/** The owner's houses that have no renovation under way. */
function openHouses({ estate }: Pick<Call, 'estate'>, user: Person) {
  const busy = estate.decorations.applications
    .filter(({ pageCardStatus }) => !isOver(pageCardStatus))
    .map(({ houseId }) => houseId)
  return estate.relations.filter(
    ({ personId, householdType, auditStatus, houseId }) =>
      personId === user.id && householdType === '1' && auditStatus === '2' && !busy.includes(houseId),
  )
}

export const decorationServices: Services = {
  'GET /pmd/projectHouseDecorationAudit/owner/decorationApplyView': call => {
    const houseList = openHouses(call, call.user).map(({ houseId, buildingName, unitName, houseName }) => ({
      houseId,
      blockHouseName: `${buildingName}${unitName}${houseName}`,
    }))
    return new Remark(houseList.length ? '' : '您没有可以申请装修的房屋', { houseList })
  },

  'GET /pmd/projectHouseDecorationAudit/:id': call => applicationOf(call, call.params.id),

  'GET /pmd/projectHouseDecorationAudit/historicalRecord': call => {
    const { decorationAuditId } = applicationOf(call, call.query.decorationAuditId)
    return call.estate.decorations.history.get(decorationAuditId)
  },

  'GET /pmd/projectHouseDecorationDelayAudit/:id': followUp('delays', 'delayAuditId'),
  'GET /pmd/projectHouseDecorationAcceptanceAudit/:id': followUp('acceptances', 'acceptanceAuditId'),
}
