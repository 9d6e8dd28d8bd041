import { call, callList } from '../call'

/** A person's picture for the entrances. Goes back whole when a new one is stored. */
export interface FaceRecord {
  faceId?: string
  personId?: string
  /** 0 = no picture stored. */
  haveFace?: number
  /** Right to pass: 0 disabled, 1 active, 2 expired. */
  isActive?: number
  /** How far the picture has come on its way to the entrances, 0 to 4. */
  dlStatus?: number
  /** 0 = there is no entrance for this person. */
  isHaveDevice?: number
  /** Paths below the service address; the new one goes first. */
  picNewUrl?: string
  picUrl?: string
  [field: string]: unknown
}

export interface PassDevice {
  deviceName: string
  /** 1 = the person can pass; anything else = the picture is still on its way. */
  dlStatus: number
}

const ownFace = call<FaceRecord>('GET /pmd/face/person-type/1')
const faceOf = call<FaceRecord, { personId: string }>('GET /pmd/face/person-type/1/:personId')
/** The signed-in user's record, or that of the given person. */
export const getFace = (personId = '') => (personId ? faceOf({ personId }) : ownFace())

export const getPassDevices = callList<PassDevice, { faceId: string }>(
  'GET /pmd/device/person/certMedia/getPassDevice',
)

export const saveFace = call<unknown, FaceRecord>('POST /pmd/face')

/** Whether the user has agreed to the collection of face pictures, as owner and as staff: 0 = not yet, "1" = yes. */
export const getAuthorizedFace = call<{
  authorizedFaceYz: number | string
  authorizedFaceWy: number | string
}>('GET /pmd/user/getAuthorizedFace')

const authorizeFace = call<unknown, { authorizedFace: string; type: 'YZ' | 'WY' }>(
  'PUT /pmd/user/putAuthorizedFace',
  { asQuery: true },
)
/** "YZ" = as an owner, "WY" = as staff. */
export const putAuthorizedFace = (authorizedFace = '1', type: 'YZ' | 'WY' = 'YZ') =>
  authorizeFace({ authorizedFace, type })
