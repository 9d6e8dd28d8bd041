/*
 * Serves the requests with which household registrations are listed, approved, refused, added and
 * changed. Handlers look up a relation in the estate's shared list and change it in place, so the
 * next request sees the result. Approving, adding and changing all pass through settleOwner, which
 * moves a former owner aside when the relation is an owner's. Lists are cut down to the project of
 * the request before they are paged.
 */
import { timeText } from '../ids'
import { houses } from '../places/houses'
import { projectOf } from '../places/projects'
import { find, page, Refusal, settled, type Call, type Services } from '../services'
import { applicant } from './household'
import { approvedOwner, register, type Relation } from './relations'

/** What becomes of the owner in whose place another is approved. */
function replaceOwner(
  owner: Relation,
  { verifyHouseholdType, verifyMemberType, verifyRentStopTime }: Call['body'],
) {
  // String() lets the choice arrive as a number or as text. With 1 the former owner's registration
  // is withdrawn, with 3 they stay as tenant until verifyRentStopTime, and with anything else, a
  // missing value included, they become a family member, of type 8 unless another is sent.
  if (String(verifyHouseholdType) === '1') owner.auditStatus = '3'
  else if (String(verifyHouseholdType) === '3') {
    Object.assign(owner, { householdType: '3', rentStopTime: verifyRentStopTime })
  } else Object.assign(owner, { householdType: '2', memberType: String(verifyMemberType ?? 8) })
}

/** An owner takes the place of the one there was. */
function settleOwner({ estate, body }: Call, relation: Relation) {
  // When an approved owner's own relation is changed, the search can find that same relation;
  // comparing the two keeps it from being moved aside for itself.
  const owner = approvedOwner(estate.relations, relation.houseId)
  if (relation.householdType === '1' && owner && owner !== relation) replaceOwner(owner, body)
}

function verify(call: Call) {
  const { estate, body } = call
  const relation = find(estate.relations, 'relaId', body.relaId, '申请')
  // Only a pending application can be decided, so a second decision on it ends here.
  if (relation.auditStatus !== '1') throw settled()
  const auditStatus = String(body.auditStatus)
  if (auditStatus === '9') {
    // Checked before the relation is touched, so a refusal without a reason leaves it pending.
    if (!body.auditReason) throw new Refusal('请填写拒绝原因')
    Object.assign(relation, { auditStatus, auditReason: body.auditReason })
  } else if (auditStatus === '2') {
    // Must come before the approval: while this relation is still pending, approvedOwner can find
    // only the former owner. Approved first, it could be found itself and the former owner would
    // stay.
    settleOwner(call, relation)
    const { effTime, expTime, permissionValidityType, pwdStatus } = body
    Object.assign(relation, { auditStatus, effTime, expTime, permissionValidityType, pwdStatus })
    // Keeps a check-in time that is already recorded.
    relation.checkInTime ??= timeText(Date.now())
  } else throw new Refusal('不支持的操作')
}

/** What staff enter, in the fields of a relation. */
function registered({ body }: Call): Partial<Relation> {
  // houseName is taken out because the rest is spread over the relation and would replace the name
  // copied from the house. Plates become one text: ["A1", "B2"] is kept as "A1,B2".
  const { plateNumberArray = [], houseName: _house, ...form } = body
  return { ...form, householdType: String(form.householdType), plateNumberStr: plateNumberArray.join(',') }
}

function addResident(call: Call) {
  const { estate, user, body } = call
  const house = find(houses, 'houseId', body.houseId, '房屋')
  // Stops before anything is registered, so a missing photo leaves no half-made relation behind.
  if (!body.picUrl) throw new Refusal('请上传人脸照片')
  const draft = { ...registered(call), ...applicant(call), createBy: user.userId }
  // Registered as pending at first, for the same reason as in verify: settleOwner has to find the
  // former owner and not this relation. The approval follows two lines on.
  const relation = register(estate.relations, house, { ...draft, auditStatus: '1', dlStatus: '1' })
  settleOwner(call, relation)
  relation.auditStatus = '2'
  estate.faces.store(relation.personId, body.picUrl)
  return relation.personId
}

function changeResident(call: Call) {
  const { estate, body } = call
  const relation = find(estate.relations, 'relaId', body.relaId, '住户')
  Object.assign(relation, registered(call))
  settleOwner(call, relation)
  // Here the photo is optional; without a new one the stored face is left alone.
  if (body.picUrl) estate.faces.store(relation.personId, body.picUrl)
}

/** Staff see the newest first. */
const inProject = (call: Call, isWanted: (relation: Relation) => boolean) =>
  page(
    call.estate.relations
      .filter(relation => relation.projectId === projectOf(call).projectId && isWanted(relation))
      .reverse(),
    call.query,
  )

export const residentServices: Services = {
  'GET /pmd/house/staff/verify/page': call => {
    // Several statuses can be asked for at once: "2,9" lists approved and refused applications
    // together.
    const states = (call.query.auditStatus ?? '').split(',')
    return inProject(call, ({ auditStatus }) => states.includes(auditStatus))
  },

  'GET /pmd/house/staff/verify/:relaId': call => {
    const relation = find(call.estate.relations, 'relaId', call.params.relaId, '申请')
    const { name } = find(houses, 'houseId', relation.houseId)
    return { ...relation, address: projectOf(relation).name + name }
  },

  'PUT /pmd/house/staff/verify': verify,

  'GET /pmd/house/staff/register/page': call => {
    // Without this filter, every relation that has a dlStatus at all is listed.
    const states = call.query.dlStatus && call.query.dlStatus.split(',')
    const found = inProject(call, ({ dlStatus }) =>
      states ? states.includes(String(dlStatus)) : dlStatus !== undefined,
    )
    // Whole house names are looked up only for the rows of the page, and on copies, so the stored
    // relations keep their short houseName.
    return {
      ...found,
      records: found.records.map(row => ({ ...row, houseName: find(houses, 'houseId', row.houseId).name })),
    }
  },

  'POST /pmd/house/staff': addResident,
  'PUT /pmd/house/staff': changeResident,

  'GET /pmd/person/isHouseholdTips': ({ estate, user }) => !estate.knowRegistration.has(user.id),
  'PUT /pmd/person/updateIsHouseholdTips?': ({ estate, user }) => void estate.knowRegistration.add(user.id),
}
