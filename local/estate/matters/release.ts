import type { ItemRelease } from '@estate/common/api/release/release'
import { day, makeId, newId, timeText } from '../ids'
import { personNamed } from '../people/people'
import { photo } from '../photos'
import { houseNamed } from '../places/houses'
import { find, page, Refusal, settled, type Call, type Services } from '../services'
import { releaseRows } from '../tables/releases'

const goodsTypes = [
  { value: '1', label: '家具建材' },
  { value: '99', label: '其他物品' },
]

export interface Release extends ItemRelease {
  /** Account that applied. */
  operator: string
}

export const seedReleases = (): Release[] =>
  releaseRows.map(({ owner, house, status, days, auditor, reason, hasPicture, ...goods }, index) => {
    const { userId, phone } = personNamed(owner)
    return {
      id: makeId('release', index + 1),
      operator: userId,
      operatorName: owner,
      auditStatus: status,
      auditorName: auditor,
      auditReason: reason,
      houseName: houseNamed(house).name,
      contactPhone: phone,
      openTime: timeText(Date.now() + days * day).slice(0, 10),
      picUrl1: hasPicture ? photo('door') : undefined,
      ...goods,
    }
  })

/** Owners see their own applications, staff all. */
function releaseOf({ estate, user }: Call, id: unknown) {
  const release = find(estate.releases, 'id', id, '放行申请')
  if (!user.post && release.operator !== user.userId) throw new Refusal('放行申请不存在')
  return release
}

function decide(call: Call, id: unknown, decision: Partial<Release>) {
  const release = releaseOf(call, id)
  if (release.auditStatus !== '0') throw settled()
  Object.assign(release, { auditorName: call.user.name, ...decision })
}

export const releaseServices: Services = {
  'GET /pmd/projectItemAudit/getDict': () => goodsTypes,

  'GET /pmd/projectItemAudit/page': call => {
    const { currentState, auditStatus, queryString = '' } = call.query
    const releases = call.estate.releases
      .filter(({ operator }) => call.user.post || operator === call.user.userId)
      .filter(release => !currentState || (release.auditStatus === '1') === (currentState === '1'))
      .filter(release => !auditStatus || release.auditStatus === auditStatus)
      .filter(({ operatorName, houseName }) => (operatorName + houseName).includes(queryString))
    return page(releases, call.query)
  },

  'GET /pmd/projectItemAudit/:id': call => releaseOf(call, call.params.id),

  'POST /pmd/projectItemAudit': ({ estate, user, body }) => {
    if (!body.houseName || !body.openTime || !body.itemType) throw new Refusal('放行信息不完整')
    estate.releases.unshift({
      ...(body as Release),
      id: newId('release'),
      operator: user.userId,
      operatorName: user.name,
      auditStatus: '0',
    })
  },

  'DELETE /pmd/projectItemAudit/:id': call => {
    const release = releaseOf(call, call.params.id)
    if (release.auditStatus !== '0') throw new Refusal('该申请已处理，无法撤销')
    call.estate.releases.splice(call.estate.releases.indexOf(release), 1)
  },

  'PUT /pmd/projectItemAudit/passAudit/:id': call => decide(call, call.params.id, { auditStatus: '1' }),

  'PUT /pmd/projectItemAudit/rejectAudit': call => {
    if (!call.body.auditReason) throw new Refusal('请输入拒绝原因')
    decide(call, call.body.id, { auditStatus: '9', auditReason: call.body.auditReason })
  },
}
