/*
 * Manages the intercom places of a house: who has the intercom, how many more may get it, and an
 * owner's applications for more. The state of a member lives in trtcRegStatus on their relation:
 * "1" opened, "2" applied for, "0" or absent neither. Opening and applying both go through
 * chosenMembers, which admits only an approved owner of the house. Door stations are worked out
 * from the project whenever they are asked for and are not stored.
 */
import type { Estate } from '..'
import { isApprovedOwner, ownsHouse, type Relation } from '../people/relations'
import { intercomPlaces } from '../tables/places'
import { plenty } from '../tables/plenty'
import { houseNamed, houses, unitsOf, type House } from './houses'
import { day, makeId, timeText } from '../ids'
import { projectOf, type Project } from './projects'
import { find, page, Refusal, settled, type Call, type Services } from '../services'

/** An owner's application for more places. */
interface IntercomApplication {
  trtcAuditId: string
  houseId: string
  /**
   * "0" waits for a decision and "3" is withdrawn. The codes are not those of a relation: the
   * seeded "2" carries a reason for being turned down.
   */
  auditStatus: string
  auditReason?: string
  applyTime: string
  /**
   * Copies of the members as they were when applying; later changes to their relations do not show
   * here.
   */
  applyPersonList: ReturnType<typeof applicant>[]
}

/**
 * Asks for no more than the relations, so that seeding can use it with a bare list.
 */
const membersOf = ({ relations }: Pick<Estate, 'relations'>, { houseId }: House) =>
  relations.filter(relation => relation.houseId === houseId && relation.auditStatus === '2')

const applicant = ({ personId, personName, telephone, trtcRegStatus = '0' }: Relation) => ({
  personId,
  personName,
  phone: telephone,
  trtcRegStatus,
})

/** -1 = as many as one likes. */
function placesLeft(estate: Estate, house: House) {
  // A house not named in the table has three places.
  const places = intercomPlaces[house.name] ?? 3
  // Members who have only applied do not use up a place yet.
  const opened = membersOf(estate, house).filter(({ trtcRegStatus }) => trtcRegStatus === '1')
  // A negative number passes through as "no limit". For the rest the result stops at 0, since more
  // opened members than places would otherwise give -1 and lift the limit. Three places with two
  // opened leave 1.
  return places < 0 ? places : Math.max(0, places - opened.length)
}

/** The members whom an owner has chosen in the house that they looked at. */
function chosenMembers(call: Call) {
  const { estate, user, body } = call
  const house = find(houses, 'houseId', body.houseId, '房屋')
  const owner = membersOf(estate, house).find(({ personId }) => personId === user.id)
  // Family members and tenants do live in the house, but are turned away here as well.
  if (!owner || !isApprovedOwner(owner)) throw new Refusal('您不是该房屋的业主')
  const chosen = (body.applyPersonList as { personId: string }[]).map(({ personId }) => personId)
  // Chosen ids are matched against the approved members, so an id from outside the house drops out
  // without an error.
  return { house, members: membersOf(estate, house).filter(({ personId }) => chosen.includes(personId)) }
}

export function seedIntercomApplications(relations: Relation[]): IntercomApplication[] {
  const house = houseNamed('3栋1单元602')
  // The newest comes first, the order that apply keeps up by adding at the front.
  return [
    { auditStatus: '2', auditReason: '暂无空余名额', daysAgo: 20 },
    ...plenty(index => ({ auditStatus: '3', daysAgo: 45 + index })),
  ].map(({ daysAgo, ...application }, index) => ({
    trtcAuditId: makeId('intercom', index + 1),
    houseId: house.houseId,
    applyTime: timeText(Date.now() - daysAgo * day),
    applyPersonList: membersOf({ relations }, house).map(applicant),
    ...application,
  }))
}

/** Two at the gates, and one for each unit. */
export function stationsOf(project: Project) {
  const gates = ['东门', '南门'].map(name => ({ code: '', name }))
  // Serial numbers carry the last two characters of the project id: for an id ending in 01, index
  // 4 gives MJ01000005. Every fourth station, at index 3, 7 and so on, has status "0". Device ids
  // start at 1001, clear of the equipment, which counts from 1.
  return [...gates, ...unitsOf(project)].map(({ code, name }, index) => ({
    sn: `MJ${project.projectId.slice(-2)}${String(index + 1).padStart(6, '0')}`,
    deviceId: makeId('device', 1001 + index),
    deviceName: `${name}门口机`,
    deviceAlias: index === 0 ? '小区正门' : '',
    status: index % 4 === 3 ? '0' : '1',
    entityCode: code,
  }))
}

export type DoorStation = ReturnType<typeof stationsOf>[number]

export const intercomServices: Services = {
  'GET /pmd/projectConfig/getByProjectId/:projectId': ({ params }) => ({
    projectId: params.projectId,
    ydjManufacturer: 'trtc',
  }),

  'GET /pmd/device/trtc/list': call => stationsOf(projectOf(call)),

  'GET /pmd/projectHouseTrtcAudit/houseList': call =>
    call.estate.relations
      .filter(({ projectId }) => projectId === projectOf(call).projectId)
      .filter(relation => relation.personId === call.user.id && isApprovedOwner(relation))
      .map(({ houseId }) => ({ houseId, blockHouseName: find(houses, 'houseId', houseId).name })),

  'GET /pmd/projectHouseTrtcAudit/houseTrtcView': ({ estate, query }) => {
    const house = find(houses, 'houseId', query.houseId, '房屋')
    return {
      houseId: house.houseId,
      blockHouseName: house.name,
      surplusQuota: placesLeft(estate, house),
      applyPersonList: membersOf(estate, house).map(applicant),
    }
  },

  'POST /pmd/projectHouseTrtcAudit/confirmOpening': call => {
    const { estate, user } = call
    const { house, members } = chosenMembers(call)
    const left = placesLeft(estate, house)
    // Checked before any member is changed, so a refusal opens the intercom for nobody. A negative
    // number means no limit and skips the check.
    if (left >= 0 && members.length > left) throw new Refusal('房屋名额不足')
    for (const member of members) {
      member.trtcRegStatus = '1'
      // The others are marked as having news; the owner who opens the places knows already.
      if (member.personId !== user.id) estate.intercomNews.add(member.personId)
    }
  },

  'POST /pmd/projectHouseTrtcAudit/apply': call => {
    const { house, members } = chosenMembers(call)
    if (!call.body.reason) throw new Refusal('请输入理由')
    // Has to come before the copies are made below, so that the application shows its members with
    // status "2".
    for (const member of members) member.trtcRegStatus = '2'
    // The new number lies above all seeded ones, which run from 1 to the length of the list: with
    // three applications present, the next gets 104.
    call.estate.intercomApplications.unshift({
      trtcAuditId: makeId('intercom', 101 + call.estate.intercomApplications.length),
      houseId: house.houseId,
      auditStatus: '0',
      applyTime: timeText(Date.now()),
      applyPersonList: members.map(applicant),
    })
  },

  'GET /pmd/projectHouseTrtcAudit/houseTrtcPage': ({ estate, query }) =>
    page(
      estate.intercomApplications.filter(
        ({ houseId, auditStatus }) =>
          houseId === query.houseId && (query.status !== '1' || auditStatus === '0'),
      ),
      query,
    ),

  'POST /pmd/projectHouseTrtcAudit/revocation': call => {
    const { estate, body } = call
    // Only applications for houses that the user owns are searched, so an id from another house
    // counts as not found.
    const own = estate.intercomApplications.filter(({ houseId }) => ownsHouse(call, houseId))
    for (const id of body as unknown as string[]) {
      const application = find(own, 'trtcAuditId', id, '申请')
      // An application that is already decided or withdrawn cannot be withdrawn again.
      if (application.auditStatus !== '0') throw settled()
      application.auditStatus = '3'
      for (const { personId } of application.applyPersonList) {
        // The application holds only copies, so the live relation must be looked up to free the
        // member for a new application. A person without a relation in that house is passed over.
        const member = estate.relations.find(
          relation => relation.personId === personId && relation.houseId === application.houseId,
        )
        if (member) member.trtcRegStatus = '0'
      }
    }
  },
}
