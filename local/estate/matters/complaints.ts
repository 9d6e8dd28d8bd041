import { houseNamed } from '../places/houses'
import { hour, makeId, timeText } from '../ids'
import { personNamed } from '../people/people'
import { photo } from '../photos'
import { projectOf } from '../places/projects'
import { find, page, settled, staffOnly, type Services } from '../services'
import { complaintRows } from '../tables/complaints'

export interface Complaint {
  complaintId: string
  projectId: string
  /** "0" waits to be taken, "1" is being handled, "2" done. */
  status: string
  complaintType: string
  content: string
  createTime: string
  doneTime?: string
  houseId: string
  buildingName: string
  unitName: string
  houseName: string
  currentHouseName: string
  personId: string
  personName: string
  phoneNumber: string
  picPath1?: string
  /** Id of the member of staff, and how to reach them. */
  handler?: string
  handlerName?: string
  staffName?: string
  phone?: string
  replyContent?: string
  donePicPath?: string
  score?: number
}

/** What a complaint says of who handles it. */
export const handledBy = ({ id, name, phone }: { id: string; name: string; phone: string }) => ({
  handler: id,
  handlerName: name,
  staffName: name,
  phone,
})

/** Newest first. */
export const seedComplaints = (): Complaint[] =>
  complaintRows.map(({ by, house, type, content, hours, handler, reply, scene, score }, index) => {
    const person = personNamed(by)
    const { houseId, projectId, buildingName, unitName, houseName, name } = houseNamed(house)
    const createdAt = Date.now() - hours * hour
    return {
      complaintId: makeId('complaint', index + 1),
      projectId,
      status: reply ? '2' : handler ? '1' : '0',
      complaintType: type,
      content,
      createTime: timeText(createdAt),
      houseId,
      buildingName,
      unitName,
      houseName,
      currentHouseName: name,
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

export const complaintServices: Services = {
  'GET /pmd/complain/staff/page': call => {
    staffOnly(call)
    const { status, date, handler } = call.query
    const { projectId } = projectOf(call)
    return page(
      call.estate.complaints.filter(
        complaint =>
          complaint.projectId === projectId &&
          (!status || complaint.status === status) &&
          (!handler || complaint.handler === handler) &&
          (!date || complaint.doneTime?.startsWith(date)),
      ),
      call.query,
    )
  },

  'PUT /pmd/complain/staff/order/:complaintId': call => {
    staffOnly(call)
    const complaint = find(call.estate.complaints, 'complaintId', call.params.complaintId, '投诉')
    if (complaint.status !== '0') throw settled()
    Object.assign(complaint, { status: '1', ...handledBy(call.user) })
  },
}
