import { tellMembers } from '../members'
import { notify } from '../notifications'
import type { HomeWorld, Member } from '../world'
import { found, Refusal, type Call, type Services } from './service'
import { familiesOf, mostFamilies } from './family'

export function memberRecord(world: HomeWorld, { memberId, user, nickname, roleCode, inviteStatus }: Member) {
  const { avatar, phone } = world.users.find(({ id }) => id === user)!
  const role = world.roles.find(role => role.roleCode === roleCode)
  return { memberId, nickname, avatar, phone, roleCode, roleName: role?.roleName, inviteStatus }
}

function memberAndFamily({ world, values: { memberId } }: Call) {
  const has = (member: Member) => member.memberId === memberId
  const family = found(
    world.families.find(({ members }) => members.some(has)),
    '成员',
  )
  return { family, member: family.members.find(has)! }
}

/** The open invitation of the user who answers it. */
function invitation(call: Call) {
  const { family, member } = memberAndFamily(call)
  if (member.user !== call.user.id || member.inviteStatus !== '等待接受') throw new Refusal('邀请已失效')
  const { world } = call
  const message = world.notifications.find(({ memberId }) => memberId === member.memberId)
  return { world, family, member, close: () => delete message?.notifyStatus }
}

/** The members of the families, and how one becomes one. */
export const memberServices: Services = {
  'GET /space/v1/member/:memberId': call => memberRecord(call.world, memberAndFamily(call).member),

  'PUT /space/v1/member/update/nike/name'(call) {
    memberAndFamily(call).member.nickname = call.values.nikeName
  },

  'PUT /space/v1/member/update/role'(call) {
    const { family, member } = memberAndFamily(call)
    if (call.values.roleCode === 'ROLE_OWNER') throw new Refusal('没有权限')
    member.roleCode = call.values.roleCode
    // The member's application asks for its rights again.
    call.world.emit('deviceList', family.spaceId, 'role', member.memberId)
  },

  'DELETE /space/v1/member/:memberId'(call) {
    const { family, member } = memberAndFamily(call)
    family.members = family.members.filter(other => other !== member)
    tellMembers(call.world, [member], 'unshare', family)
  },

  'POST /space/v1/member/invite'({ world, user, values }) {
    const { spaceId, phone, invitedUserId, nikeName, roleCode = 'GENERAL_USER' } = values
    const family = found(world.family(spaceId), '家庭')
    const guest = world.users.find(({ userId, username }) => userId === invitedUserId || username === phone)
    if (!guest) throw new Refusal('该用户不存在')
    const known = family.members.find(member => member.user === guest.id)
    if (known && known.inviteStatus !== '已拒绝') throw new Refusal('该用户已在家庭中或已被邀请')
    const memberId = world.newId()
    family.members = family.members.filter(member => member !== known)
    family.members.push({
      memberId,
      user: guest.id,
      nickname: nikeName ?? guest.nickname,
      roleCode,
      inviteStatus: '等待接受',
    })
    notify(world, {
      user: guest.id,
      notificationType: 'home_message',
      subNotificationType: 'home_share',
      subject: '家庭邀请',
      message: `${user.nickname}邀请您加入“${family.spaceName}”`,
      spaceName: family.spaceName,
      notifyStatus: 'origin',
      memberId,
    })
  },

  'POST /space/v1/member/invite/accept?memberId'(call) {
    const { world, member, close } = invitation(call)
    if (familiesOf(world, member.user).length >= mostFamilies) throw new Refusal('当前家庭数量已满，无法加入')
    delete member.inviteStatus
    close()
  },

  'POST /space/v1/member/invite/refuse?memberId'(call) {
    const { member, close } = invitation(call)
    member.inviteStatus = '已拒绝'
    close()
  },

  'GET /app/appuser/by-account'({ world, values: { account } }) {
    const user = world.users.find(({ username }) => username === account)
    return user && { userId: user.userId, avatar: user.avatar, nickname: user.nickname, name: user.nickname }
  },
}
