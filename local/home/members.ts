import { notify } from './notifications'
import type { Family, HomeWorld, Member } from './world'

/** Who belongs to a family; one who is only invited doesn't. */
export const memberOf = (family: Family, user: string) =>
  family.members.find(member => member.user === user && !member.inviteStatus)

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
