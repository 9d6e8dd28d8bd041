/*
 * Creates and queries registrations, the records that tie one person to one house. Records enter a
 * list through register, which joins the house's fields, defaults and a draft; seedRelations uses
 * it to fill a new list, first from the household table and then for the large project. The checks
 * on living in or owning a house read those same records and count approved ones only.
 */
import { checkCharacter } from '@estate/common/resident-id'
import { houseNamed, houses, type House } from '../places/houses'
import { day, makeId, timeText } from '../ids'
import { personNamed, residents, staff } from './people'
import { largeProject } from '../places/projects'
import type { Call } from '../services'
import { photo } from '../photos'
import { givenNames, registeredRows } from '../tables/people'
import { householdRows } from '../tables/places'

/** One person's registration in one house, as it travels. */
export interface Relation {
  relaId: string
  houseId: string
  projectId: string
  personId: string
  personName: string
  telephone: string
  /** "1" owner, "2" family member, "3" tenant. */
  householdType: string
  /** "1" pending, "2" approved, "3" withdrawn, "9" refused. */
  auditStatus: string
  /** Account that applied. */
  createBy: string
  createTime: string
  /**
   * Fields such as dlStatus or trtcRegStatus travel without a declared type, so their values are
   * unknown to the compiler and are converted or compared where they are read.
   */
  [field: string]: unknown
}

export const isApprovedOwner = ({ householdType, auditStatus }: Relation) =>
  householdType === '1' && auditStatus === '2'

/**
 * Gives the first match, or undefined for a house without an approved owner.
 */
export const approvedOwner = (relations: Relation[], houseId?: string) =>
  relations.find(relation => relation.houseId === houseId && isApprovedOwner(relation))

type Asked = Pick<Call, 'estate' | 'user'>

/**
 * Family members and tenants count as well as owners, as long as the registration is approved.
 */
export const isAtHome = ({ estate, user }: Asked, houseId: string) =>
  estate.relations.some(
    relation => relation.houseId === houseId && relation.personId === user.id && relation.auditStatus === '2',
  )

export const ownsHouse = ({ estate, user }: Asked, houseId: string) =>
  estate.relations.some(
    relation => relation.houseId === houseId && relation.personId === user.id && isApprovedOwner(relation),
  )

export const foreverTime = '2199-01-01 23:59:59'

/**
 * Picks the fields one by one so that unitId and the whole name stay out of the relation.
 */
const houseFields = ({ houseId, projectId, buildingName, unitName, houseName, houseCode }: House) => ({
  houseId,
  projectId,
  buildingName,
  unitName,
  houseName,
  houseCode,
})

/** A number that passes every check, a different one for each index. */
function credentialNumber(index: number) {
  // Makes 17 digits, to which the check character is added as the 18th. Index 14 gives "03" (14 %
  // 12 + 1) and "014", so 35020319850310014.
  const digits = `3502031985${String((index % 12) + 1).padStart(2, '0')}10${String(index % 1000).padStart(3, '0')}`
  return digits + checkCharacter(digits)
}

type Draft = Partial<Relation> & Pick<Relation, 'personId' | 'personName' | 'telephone' | 'createBy'>

/**
 * Shared by all lists in the process, so seeding a second list goes on counting and no relaId is
 * given twice by this counter.
 */
let registrations = 0

/** Adds a registration with all that the estate knows of one. */
export function register(relations: Relation[], house: House, draft: Draft): Relation {
  // Taken once so that the three times in the record agree.
  const now = Date.now()
  // The draft is spread last, so whatever it names replaces the default, even when its value is
  // undefined.
  const relation: Relation = {
    relaId: makeId('relation', ++registrations),
    ...houseFields(house),
    householdType: '1',
    auditStatus: '1',
    createTime: timeText(now),
    gender: (registrations % 2) + 1,
    credentialType: '111',
    credentialNo: credentialNumber(registrations),
    effTime: timeText(now),
    checkInTime: timeText(now),
    expTime: foreverTime,
    permissionValidityType: '0',
    ...draft,
  }
  // The list and the caller hold the same object; addResident relies on this when it approves the
  // relation after registering it.
  relations.push(relation)
  return relation
}

/**
 * Only refused registrations have a reason here; other statuses look up undefined.
 */
const reasons: Record<string, string> = { 9: '证件照片不清晰，请重新上传' }

/** Everyone who lives on the estate; in the large project an owner for every third house. */
export function seedRelations(): Relation[] {
  const relations: Relation[] = []
  householdRows.forEach(([name, houseName, householdType, auditStatus = '2'], index) => {
    const { id, userId, phone } = personNamed(name)
    // Rows lie nine days apart, oldest first: of ten rows the first is 90 days old and the last 9.
    // Lists for staff reverse this order to show the newest first.
    const createTime = timeText(Date.now() - (householdRows.length - index) * 9 * day)
    // dlStatus is added only for names in registeredRows. Its absence matters: the register page
    // leaves out relations without it when no status is asked for.
    register(relations, houseNamed(houseName), {
      personId: id,
      personName: name,
      telephone: phone,
      createBy: userId,
      householdType,
      auditStatus,
      auditReason: reasons[auditStatus],
      createTime,
      checkInTime: createTime,
      effTime: createTime,
      ...(name in registeredRows && { dlStatus: registeredRows[name], picUrl: photo('face') }),
      ...(householdType === '2' && { memberType: '8' }),
      ...(householdType === '3' && {
        rentStartTime: createTime,
        rentStopTime: timeText(Date.now() + 300 * day),
      }),
    })
  })
  // The index in the filter counts the houses of all projects, while the one in forEach counts
  // only the houses that were kept.
  houses
    .filter(({ projectId }, index) => projectId === largeProject.projectId && index % 3 === 0)
    .forEach((house, index) => {
      // These owners exist only as relations and are not in the residents list. Their ids start at
      // 1001 to stay clear of those of the residents, which count from 1.
      register(relations, house, {
        personId: makeId('resident', 1001 + index),
        personName: '陈林黄张李王吴刘蔡杨'[index % 10]! + givenNames[index % givenNames.length]!,
        telephone: `136${String(20000000 + index * 977)}`,
        createBy: makeId('account', 200_000 + index),
        auditStatus: '2',
      })
    })
  return relations
}

/** The estate's people by a telephone number. */
export function personByPhone({ estate }: Pick<Call, 'estate'>, phone?: string) {
  // Relations are searched first, because the owners of the large project and people added by
  // staff are found nowhere else. A hit here is the whole relation, while the lists below give
  // just an id and a name, so callers can count on those two fields only.
  const relation = estate.relations.find(({ telephone }) => telephone === phone)
  if (relation) return relation
  const person = [...residents, ...staff].find(person => person.phone === phone)
  return person && { personId: person.id, personName: person.name }
}
