import type { FaceRecord } from '@estate/common/api/face/face'

export const storedPath = ({ picNewUrl, picUrl }: FaceRecord) => picNewUrl || picUrl || ''

/** A record that doesn't say so has a face if it has a picture. */
export const hasFace = (record: FaceRecord) =>
  record.haveFace === undefined ? !!storedPath(record) : Number(record.haveFace) !== 0

/** What the main button offers. */
export function buttonName(record: FaceRecord, isReady: boolean) {
  if (isReady) return '完成'
  if (!hasFace(record)) return '去上传'
  const { dlStatus, isActive, isHaveDevice } = record
  const isIssued = [0, 1, 2, 3, 4].includes(Number(dlStatus))
  return isIssued || Number(isActive) !== 1 || Number(isHaveDevice) === 0 ? '替换人脸' : '去上传'
}

const refusals = new Map([
  [0, '权限已被禁用，请联系物业人员进行处理'],
  [2, '通行权限已过期，请联系物业人员进行处理'],
])

/** Why the person can't have a new picture now. */
export const refusalOf = ({ isActive }: FaceRecord) => refusals.get(Number(isActive))
