import type { Complaint as ComplaintRecord } from '@estate/common/api/complaint/complaint'
import { asRecord, asRow, houseNamed, houses, type House } from '../places/houses'
import { hour, makeId, timeText } from '../ids'
import { personNamed, staff, type Person } from '../people/people'
import { photo } from '../photos'
import { projectOf } from '../places/projects'
import { find, page, Refusal, settled, type Call, type Services } from '../services'
import { complaintRows } from '../tables/complaints'

/** What the applications read, and whose it is. */
export interface Complaint extends ComplaintRecord {
  projectId: string
  houseId: string
  personId: string
}

/** What a complaint says of who handles it. */
const handledBy = ({ id, name, phone }: { id: string; name: string; phone: string }) => ({
  handler: id,
  handlerName: name,
  staffName: name,
  phone,
})

const placeOf = ({ houseId, projectId, buildingName, unitName, houseName, name }: House) => ({
  houseId,
  projectId,
  buildingName,
  unitName,
  houseName,
  currentHouseName: name,
})

export const seedComplaints = (): Complaint[] =>
  complaintRows.map(({ by, house, type, content, hours, handler, reply, scene, score }, index) => {
    const person = personNamed(by)
    const createdAt = Date.now() - hours * hour
    return {
      complaintId: makeId('complaint', index + 1),
      status: reply ? '2' : handler ? '1' : '0',
      complaintType: type,
      content,
      createTime: timeText(createdAt),
      ...placeOf(houseNamed(house)),
      personId: person.id,
      personName: by,
      phoneNumber: person.phone,
      picPath1: scene && photo(scene),
      score,
      ...(handler && handledBy(personNamed(handler))),
      ...(reply && {
        replyContent: reply,
        donePicPath: photo('repaired'),
        doneTime: timeText(createdAt + (hours / 2) * hour),
      }),
    }
  })

const newest = (complaints: Complaint[]) =>
  complaints.toSorted((a, b) => (a.createTime < b.createTime ? 1 : -1))

const pageOf = (call: Call, complaints: Complaint[]) => page(complaints.map(asRow), call.query)

const hasStatus =
  ({ query }: Call) =>
  (complaint: Complaint) =>
    !query.status || complaint.status === query.status

const complaintOf = ({ estate }: Call, complaintId: unknown) =>
  find(estate.complaints, 'complaintId', complaintId, '投诉')

function hand(complaint: Complaint, to: Person) {
  if (complaint.status !== '0') throw settled()
  Object.assign(complaint, { status: '1', ...handledBy(to) })
}

export const complaintServices: Services = {
  'GET /pmd/complain/page': call =>
    pageOf(
      call,
      newest(call.estate.complaints)
        .filter(({ personId }) => personId === call.user.id)
        .filter(hasStatus(call)),
    ),

  'GET /pmd/complain/:complaintId': call => asRecord(complaintOf(call, call.params.complaintId)),

  'POST /pmd/complain/request': ({ estate, user, body }) => {
    const { houseId, complaintType, content, picPath1, picPath2, picPath3 } = body
    if (!content) throw new Refusal('投诉内容描述不能为空')
    estate.complaints.push({
      complaintId: makeId('complaint', estate.complaints.length + 1),
      status: '0',
      complaintType,
      content,
      createTime: timeText(Date.now()),
      ...placeOf(find(houses, 'houseId', houseId, '房屋')),
      personId: user.id,
      personName: user.name,
      phoneNumber: user.phone,
      picPath1,
      picPath2,
      picPath3,
    })
  },

  'PUT /pmd/complain/appraise': call => {
    const complaint = complaintOf(call, call.body.complaintId)
    if (complaint.status !== '2') throw new Refusal('投诉还未处理完成')
    if (complaint.score) throw settled()
    complaint.score = call.body.score
  },

  'GET /pmd/complain/staff/page': call => {
    const { date, handler } = call.query
    const { projectId } = projectOf(call)
    return pageOf(
      call,
      newest(call.estate.complaints)
        .filter(hasStatus(call))
        .filter(
          complaint =>
            complaint.projectId === projectId &&
            (!handler || complaint.handler === handler) &&
            (!date || complaint.doneTime?.startsWith(date)),
        ),
    )
  },

  'GET /pmd/complain/staff/handler/page': call =>
    pageOf(
      call,
      newest(call.estate.complaints)
        .filter(({ handler }) => handler === call.user.id)
        .filter(hasStatus(call)),
    ),

  'GET /pmd/complain/staff/:complaintId': call => asRecord(complaintOf(call, call.params.complaintId)),

  'PUT /pmd/complain/staff/order/:complaintId?': call =>
    hand(complaintOf(call, call.params.complaintId), call.user),

  'PUT /pmd/complain/staff/assign': call =>
    hand(complaintOf(call, call.body.complaintId), find(staff, 'id', call.body.handler, '员工')),

  'PUT /pmd/complain/staff/complete': call => {
    const { complaintId, replyContent, donePicPath, donePicPath2, donePicPath3 } = call.body
    const complaint = complaintOf(call, complaintId)
    if (complaint.handler !== call.user.id) throw new Refusal('您不是该投诉的处理人')
    if (complaint.status !== '1') throw settled()
    Object.assign(complaint, { replyContent, donePicPath, donePicPath2, donePicPath3 })
    Object.assign(complaint, { status: '2', doneTime: timeText(Date.now()) })
  },
}
