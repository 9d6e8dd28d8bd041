import type { FaceRecord } from '../../../../common/api/face/face'

/** What the main button offers. */
export function buttonName({ haveFace, dlStatus, isActive, isHaveDevice }: FaceRecord, isReady: boolean) {
  if (isReady) return '完成'
  if (haveFace === 0) return '去上传'
  const isIssued = [0, 1, 2, 3, 4].includes(dlStatus!)
  return isIssued || isActive !== 1 || isHaveDevice === 0 ? '替换人脸' : '去上传'
}

const refusals = new Map([
  [0, '权限已被禁用，请联系物业人员进行处理'],
  [2, '通行权限已过期，请联系物业人员进行处理'],
])

/** Why the person can't have a new picture now. */
export const refusalOf = ({ isActive }: FaceRecord) => refusals.get(isActive!)

export const storedPath = ({ picNewUrl, picUrl }: FaceRecord) => picNewUrl || picUrl || ''
