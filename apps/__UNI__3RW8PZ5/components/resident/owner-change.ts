/** What becomes of the owner of a house when another one comes. */
export interface OwnerChange {
  /** "2" family member, "1" removed, "3" tenant. */
  verifyHouseholdType: string
  verifyMemberType?: number
  verifyRentStopTime?: string
}

export const ownerChanges = [
  { id: '2', name: '将原业主转为家属' },
  { id: '1', name: '移除原业主' },
  { id: '3', name: '将原业主转为租客' },
]

/** "其他" */
const otherMember = 8

export const newOwnerChange = (): OwnerChange => ({
  verifyHouseholdType: '2',
  verifyMemberType: otherMember,
})
