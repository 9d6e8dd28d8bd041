/*
 * Keeps the face pictures of people by person id, along with the consent to collect them. Reading
 * a face requires an approved relation to a house, whereas saving one writes to the map and then
 * copies the picture into the person's relations. Both go through the same map, so a saved picture
 * shows at the next read.
 */
import { makeId } from '../ids'
import { personNamed } from './people'
import { photo } from '../photos'
import { Refusal, type Call, type Services } from '../services'

/** A person's picture for the entrances, as it travels. */
interface Face {
  faceId?: string
  personId: string
  haveFace: number
  /** 0 disabled, 1 active, 2 expired. */
  isActive: number
  dlStatus?: number
  isHaveDevice: number
  picUrl?: string
  picNewUrl?: string
  [field: string]: unknown
}

export class Faces extends Map<string, Face> {
  /** Accounts that agreed to the collection of pictures: as owner "YZ", as staff "WY". */
  agreements = new Set<string>()

  /**
   * The map starts with one person in each state of isActive.
   */
  constructor() {
    super()
    for (const [name, isActive] of [
      ['张浩然', 1],
      ['周子涵', 2],
      ['吴建平', 0],
    ] as const) {
      this.store(personNamed(name).id, photo('face'), { isActive })
    }
  }

  /**
   * The default for a person without a picture is not put into the map, so reading does not change
   * its size, which store uses for numbering.
   */
  of(personId: string): Face {
    return this.get(personId) ?? { personId, haveFace: 0, isActive: 1, isHaveDevice: 1 }
  }

  /**
   * A new picture keeps the person's faceId; a first one gets the next number, so with three
   * entries the fourth person gets 4. That stays unique as long as entries are not removed. The
   * earlier fields are kept and the changes are spread last, so they win over the values set here.
   */
  store(personId: string, picUrl: string, changes: Partial<Face> = {}) {
    const faceId = this.get(personId)?.faceId ?? makeId('face', this.size + 1)
    this.set(personId, { ...this.of(personId), faceId, haveFace: 1, dlStatus: 1, picUrl, ...changes })
  }
}

function faceOf({ estate }: Call, id: string): Face {
  // Status '2' is an approved relation; a pending one is not enough.
  const isKnown = estate.relations.some(({ personId, auditStatus }) => personId === id && auditStatus === '2')
  if (!isKnown) throw new Refusal('您在该小区下还未登记')
  return estate.faces.of(id)
}

export const faceServices: Services = {
  'GET /pmd/face/person-type/1': call => faceOf(call, call.user.id),
  'GET /pmd/face/person-type/1/:personId': call => faceOf(call, call.params.personId!),

  'GET /pmd/device/person/certMedia/getPassDevice': () =>
    ['东门人行道闸', '南门人行道闸', '1栋2单元大堂', '地下车库电梯厅'].map((deviceName, index) => ({
      deviceName,
      dlStatus: index < 3 ? 1 : 0,
    })),

  'POST /pmd/face': ({ estate, user, body }) => {
    const picUrl = body.picNewUrl || body.picUrl
    if (!picUrl) throw new Refusal('请上传人脸照片')
    const owner = body.personId || user.id
    estate.faces.store(owner, picUrl, { picNewUrl: picUrl })
    // The relations carry a copy of the picture. Those without a dlStatus are left as they are.
    for (const relation of estate.relations) {
      if (relation.personId === owner && relation.dlStatus)
        Object.assign(relation, { dlStatus: '1', picNewUrl: picUrl })
    }
  },

  'GET /pmd/user/getAuthorizedFace': ({ estate, user }) => {
    const isAgreed = (type: string) => (estate.faces.agreements.has(`${type} ${user.userId}`) ? '1' : 0)
    return { authorizedFaceYz: isAgreed('YZ'), authorizedFaceWy: isAgreed('WY') }
  },

  'PUT /pmd/user/putAuthorizedFace?': ({ estate, user, query }) => {
    // Type and account form one key, so the two kinds of consent are given and withdrawn
    // independently. Any value other than '1' withdraws.
    const agreement = `${query.type} ${user.userId}`
    if (query.authorizedFace === '1') estate.faces.agreements.add(agreement)
    else estate.faces.agreements.delete(agreement)
  },
}
