import type { SpaceRecord } from '../store/types'
import { call, ownToast } from './call'

export interface MemberRecord {
  memberId: string
  /** The member's name in this family. */
  nickname?: string
  avatar?: string
  phone?: string
  roleName?: string
  roleCode?: string
  /** "等待接受" while the invitation is open, "已拒绝" when it was refused; others may come. */
  inviteStatus?: string
}

interface SpaceDetail {
  spaceInfoVO: SpaceRecord & {
    deviceSize?: number
    /** The family that every user has: it can be neither handed over nor deleted. */
    defaultStatus?: boolean
  }
  /** With open and refused invitations. */
  spaceMemberList?: MemberRecord[]
}

type Space = { spaceId: string }
type Member = { memberId: string }

export const getSpaceDetail = call<SpaceDetail, Space>('GET /space/v1/:spaceId')

export const createSpace = call<
  unknown,
  { spaceName: string; spaceAddress: string; spaceRoomList: { roomName: string; sortOrder: number }[] }
>('POST /space/v1/create-space')

export const updateSpace = call<unknown, Space & { spaceName?: string; spaceAddress?: string }>(
  'PUT /space/v1/update-space',
)

export const deleteSpace = call<unknown, Space>('DELETE /space/v1/:spaceId')
export const leaveSpace = call<unknown, Space>('DELETE /space/v1/leave/:spaceId')

export const transferSpaceOwner = call<unknown, Space & { invitedUserId: string }>(
  'PUT /space/v1/space/owner',
)

export const addRoom = call<unknown, Space & { roomName: string; sortOrder: number }>('POST /space/v1/room')
export const deleteRoom = call<unknown, { roomId: string }>('DELETE /space/v1/room/:roomId')
export const updateRoomOrder = call<unknown, { roomId: string; sortOrder: number }[]>(
  'PUT /space/v1/room/list',
)

export const getMemberDetail = call<MemberRecord, Member>('GET /space/v1/member/:memberId')

export const updateMemberNickName = call<unknown, Member & { nikeName: string }>(
  'PUT /space/v1/member/update/nike/name',
)
export const updateMemberRole = call<unknown, Member & { roleName: string; roleCode: string }>(
  'PUT /space/v1/member/update/role',
)
export const removeMember = call<unknown, Member>('DELETE /space/v1/member/:memberId')

type Invitation = Space & ({ nikeName: string; phone: string; roleCode: string } | { invitedUserId: string })

/** The page says why an invitation was refused. */
export const inviteMember = call<unknown, Invitation>('POST /space/v1/member/invite', ownToast)

export interface FoundUser {
  /** Missing: there is no such user. */
  userId?: string
  avatar?: string
  nickname?: string
  name?: string
}

/** Looks for a user by phone number or account. */
export const findUserByAccount = call<FoundUser, { account: string }>('GET /app/appuser/by-account', {
  empty: {},
})
