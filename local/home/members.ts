import { canManage } from '../../apps/__UNI__7QX4KT2/config/roles'
import { notify } from './notifications'
import { found, Refusal } from './services/service'
import type { Family, HomeWorld, Member } from './world'

/** Who belongs to a family; one who is only invited doesn't. */
export const memberOf = (family: Family, user: string) =>
  family.members.find(member => member.user === user && !member.inviteStatus)

type User = { id: string }

/** The family, for one who may change what belongs to it. */
export function managed(world: HomeWorld, user: User, spaceId: string) {
  const family = found(world.family(spaceId), '家庭')
  if (!canManage(memberOf(family, user.id))) throw new Refusal('没有权限')
  return family
}

/** The family, for one who may give it away or end it. */
export function owned(world: HomeWorld, user: User, spaceId: string) {
  const family = managed(world, user, spaceId)
  if (memberOf(family, user.id)!.roleCode !== 'ROLE_OWNER' || family.defaultStatus)
    throw new Refusal('没有权限')
  return family
}

/** Tells their applications that they have lost the family, or that it is theirs. */
export function tellMembers(
  world: HomeWorld,
  members: Member[],
  what: 'unshare' | 'transfer',
  { spaceId, spaceName }: Family,
) {
  for (const { user, inviteStatus } of members) {
    if (inviteStatus) continue
    const { userId } = world.users.find(({ id }) => id === user)!
    const message = what === 'transfer' ? `您已成为“${spaceName}”的所有者` : `您已不在“${spaceName}”中`
    notify(world, { user, notificationType: 'home_message', subject: '家庭变更', message, spaceName })
    world.emit('message', `/smart-home-space/${userId}/${what}/space`, { userId, spaceId, spaceName })
  }
}
