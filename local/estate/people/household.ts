/*
 * Manages who belongs to which house: applying, withdrawing, removing, and the queries that forms
 * make beforehand. Everything works on the one list estate.relations. An application enters it as
 * a relation, and its auditStatus decides what may happen next: '1' is pending, '2' approved and
 * '3' withdrawn. Relations refer to people in two ways: personId holds the id of a person,
 * createBy the userId of the account that applied.
 */
import { checkPhoneCode } from './accounts'
import { houses } from '../places/houses'
import { newId } from '../ids'
import {
  approvedOwner,
  isApprovedOwner,
  ownsHouse,
  personByPhone,
  register,
  type Relation,
} from './relations'
import { projectOf } from '../places/projects'
import { find, page, Refusal, Remark, settled, type Call, type Services } from '../services'

/**
 * Pending and approved relations block a second application; refused and withdrawn ones do not.
 */
const isOpen = ({ auditStatus }: Relation) => auditStatus === '1' || auditStatus === '2'

/** A relation with what the person may do about it. */
const relationFor = (call: Pick<Call, 'estate' | 'user'>, relation: Relation) => {
  // The flags are computed for the asking user and are not stored. Withdrawing needs a pending
  // application of one's own. isOwnerAudit needs a pending one whose householdType is not '1', in
  // a house that has an approved owner to decide on it.
  const isPending = relation.auditStatus === '1'
  const isOwn = relation.createBy === call.user.userId
  return {
    ...relation,
    isMyselfOperate: isOwn ? 1 : 0,
    isRevocation: isPending && isOwn ? 1 : 0,
    isOwnerAudit:
      isPending && relation.householdType !== '1' && approvedOwner(call.estate.relations, relation.houseId)
        ? 1
        : 0,
  }
}

/** Whom an application is for: the signed-in user, someone the estate knows by their number, or someone new. */
export function applicant(call: Call): Pick<Relation, 'personId' | 'personName' | 'telephone'> {
  const { user } = call
  const { telephone = '', personName, name } = call.body
  // The user's own number is tried first, then the numbers the estate knows. Without a number this
  // ends up empty, so the application is taken as one for somebody new and gets a fresh id.
  const known = telephone === user.phone ? user.id : telephone && personByPhone(call, telephone)?.personId
  return {
    personId: known || newId('resident'),
    personName: personName || name || user.name,
    telephone,
  }
}

/** What an application may fill in. */
const formFields = [
  'householdType',
  'memberType',
  'rentStartTime',
  'rentStopTime',
  'gender',
  'credentialType',
  'credentialNo',
  'credentialPicFront',
  'credentialPicBack',
  'checkInTime',
  'effTime',
  'expTime',
  'permissionValidityType',
]

/** What the body of an application says, in the fields of a relation. */
function formOf({ body }: Call) {
  // Empty values are dropped, so that the relation does not receive fields without content. The
  // picture fields ending in Url are spread afterwards and win over those of the plain name.
  const form = Object.fromEntries(formFields.map(field => [field, body[field]]).filter(([, value]) => value))
  const { credentialPicFrontUrl, credentialPicBackUrl } = body
  return {
    ...form,
    ...(credentialPicFrontUrl && { credentialPicFront: credentialPicFrontUrl }),
    ...(credentialPicBackUrl && { credentialPicBack: credentialPicBackUrl }),
  }
}

/** With `relaId`, the application that was refused or withdrawn begins anew. */
function apply(call: Call) {
  // All checks come before the first change to the list, so a refused application leaves it as it
  // was.
  const { estate, user, body } = call
  const house = find(houses, 'houseId', body.houseId, '房屋')
  const earlier = body.relaId && find(estate.relations, 'relaId', body.relaId, '申请')
  const person = applicant(call)
  // From here on, "member" means that the application is for somebody other than the signed-in
  // user.
  const isMember = person.personId !== user.id
  if (!isMember && typeof body.memberType === 'string' && body.memberType) throw new Refusal('亲属关系有误')
  // Users with a post are staff: they need neither to own the house nor to give the code sent to
  // the member's phone.
  if (isMember && !user.post && !ownsHouse(call, house.houseId)) throw new Refusal('您不是该房屋的业主')
  if (isMember && person.telephone && !user.post) checkPhoneCode(person.telephone, body.code)
  // The earlier application is still in the list at this point on purpose: if it is pending or
  // approved for the same person and house, it counts as a double. Removing it first would let an
  // open application be replaced.
  const isDouble = estate.relations.some(
    relation =>
      relation.houseId === house.houseId && relation.personId === person.personId && isOpen(relation),
  )
  if (isDouble) throw new Refusal('请勿重复申请')

  // Taken out only now, after the last check, so that the new application replaces the old one and
  // does not stand beside it.
  if (earlier) estate.relations.splice(estate.relations.indexOf(earlier), 1)
  register(estate.relations, house, { ...formOf(call), ...person, createBy: user.userId })
}

function revoke({ estate, user, query }: Call) {
  const relation = find(estate.relations, 'relaId', query.relaId, '申请')
  if (relation.createBy !== user.userId) throw new Refusal('只能撤回自己的申请')
  if (relation.auditStatus !== '1') throw settled()
  // The relation stays in the list as withdrawn, and its relaId can be used to apply again.
  relation.auditStatus = '3'
}

/** True when the relation is over. Residents end their own, owners those of their house, staff any. */
function remove(call: Call) {
  const { estate, user, params } = call
  const relation = estate.relations.find(({ relaId }) => relaId === params.relaId)
  // An unknown id gives false and no refusal, so deleting the same relation twice does no harm.
  if (!relation) return false
  // Both kinds of id are compared because personId holds the user's id and createBy their userId.
  // Having made the application is therefore enough to end it.
  const isOwn = [relation.personId, relation.createBy].some(id => id === user.id || id === user.userId)
  if (!isOwn && !user.post && !ownsHouse(call, relation.houseId)) throw new Refusal('您没有操作权限')
  estate.relations.splice(estate.relations.indexOf(relation), 1)
  return true
}

export const householdServices: Services = {
  'GET /pmd/house/page': call => {
    const { estate, user, projectId, query } = call
    const own = estate.relations.filter(
      relation =>
        relation.personId === user.id &&
        relation.projectId === projectId &&
        (!query.status || relation.auditStatus === query.status),
    )
    return page(
      own.map(relation => relationFor(call, relation)),
      query,
    )
  },

  'GET /pmd/house/person/list/:houseId': call =>
    call.estate.relations
      .filter(({ houseId }) => houseId === call.params.houseId)
      .map(relation => relationFor(call, relation)),

  'GET /pmd/house/person/page': call => {
    // The empty defaults match every name and number, so a filter that is left out does not narrow
    // the list.
    const { personName = '', phone = '', houseId } = call.query
    const { projectId } = projectOf(call)
    return page(
      call.estate.relations.filter(
        relation =>
          relation.projectId === projectId &&
          relation.personName.includes(personName) &&
          relation.telephone.includes(phone) &&
          (!houseId || relation.houseId === houseId),
      ),
      call.query,
    )
  },

  'GET /pmd/person/phone/:phone': call => {
    // For a number that nobody has, the lookup result itself is returned. A person without a
    // picture is still returned, with an undefined picUrl.
    const person = personByPhone(call, call.params.phone)
    const face = person && call.estate.faces.get(person.personId)
    return person && { personId: person.personId, personName: person.personName, picUrl: face?.picUrl }
  },

  'POST /pmd/house': apply,
  'POST /pmd/house/review-again': apply,
  'PUT /pmd/house/owner/revocation?': revoke,
  'DELETE /pmd/house/:relaId': remove,

  'GET /pmd/house/have-owner/:houseId': call => !!approvedOwner(call.estate.relations, call.params.houseId),

  'GET /pmd/house/getFamilyCount/:houseId': ({ estate, params }) =>
    estate.relations.filter(
      relation => relation.houseId === params.houseId && relation.householdType === '2' && isOpen(relation),
    ).length,

  'GET /pmd/house/isHouseholdPresence': ({ estate, query }) =>
    estate.relations.some(
      ({ houseId, personId, auditStatus }) =>
        houseId === query.houseId && personId === query.personId && auditStatus === '2',
    ),

  'GET /pmd/house/isToReview': call => {
    const { houseId, telephone, credentialNo } = call.query
    // A telephone takes precedence; the credential number is compared only when no telephone is
    // given.
    const isPerson = (relation: Relation) =>
      telephone ? relation.telephone === telephone : relation.credentialNo === credentialNo
    const known = call.estate.relations.filter(isPerson)
    const there = known.filter(relation => relation.houseId === houseId)
    const pending = there.find(({ auditStatus }) => auditStatus === '1')
    // Approved wins over pending when the person has both at this house.
    if (there.some(({ auditStatus }) => auditStatus === '2')) return { reviewState: 2 }
    if (pending) return { reviewState: 3, relaId: pending.relaId }
    // State 1 is a person known by a relation elsewhere, by a closed one at this house, or by
    // phone alone; 0 is somebody unknown.
    return { reviewState: known.length || (telephone && personByPhone(call, telephone)) ? 1 : 0 }
  },

  'GET /pmd/person/isExistCredentialNo/:credentialNo/:houseId/:credentialType': ({
    estate,
    params,
    query,
  }) => {
    // The relation named by relaId is left out, so that an application being edited does not
    // collide with itself. Closed relations do not hold on to their number.
    const isTaken = estate.relations.some(
      relation =>
        relation.houseId === params.houseId &&
        relation.credentialNo === params.credentialNo &&
        relation.credentialType === params.credentialType &&
        relation.relaId !== query.relaId &&
        isOpen(relation),
    )
    return isTaken ? new Remark('该证件号已存在', false) : true
  },

  'GET /pmd/person/getPersonPermissions/:personId': ({ estate, params, query }) =>
    estate.relations.some(
      relation =>
        relation.personId === params.personId &&
        relation.houseId === query.houseId &&
        isApprovedOwner(relation),
    ),

  'GET /admin/dict/type/nationality_code': () =>
    Object.entries(nationalities).map(([value, label]) => ({ value, label })),
}

/**
 * Stands below the services that read it. That works because the service reads it when called,
 * after the module has loaded.
 */
const nationalities = {
  CHN: '中国',
  HKG: '中国香港',
  MAC: '中国澳门',
  TWN: '中国台湾',
  USA: '美国',
  GBR: '英国',
  JPN: '日本',
  KOR: '韩国',
  SGP: '新加坡',
  MYS: '马来西亚',
  DEU: '德国',
  FRA: '法国',
}
