/*
 * Decides what can be done with a relation between a resident and a house, and carries it out.
 * `ownActions` and `memberActions` choose names by the state of the relation, and the function
 * from `useRelationSteps` pairs each name with its run. Most runs ask for confirmation first and
 * then hand their request to `send`; those that query the server themselves stop if the page has
 * gone meanwhile.
 */
import { failureText } from '@platform/http'
import { toast } from '@platform/toast'
import { usePage } from '@platform/page'
import {
  checkHouseholdPresence,
  getBillByHouseId,
  revokeOwnerApplication,
  type HouseRelation,
} from '@estate/common/api/house/house'
import { ask } from '@estate/components/ask'
import DvConfirmDialog from '@estate/components/dv-confirm-dialog/dv-confirm-dialog.vue'
import { endRelation } from '@estate/components/resident/end-relation'
import type { Send, Step } from '@estate/components/record/record-pages'

type Action = '迁出' | '移除' | '撤回' | '查看原因' | '重新申请' | '查看成员'

/** What a resident can do with their own relation to a house, by its state; the main action last. */
export function ownActions({
  auditStatus,
  householdType,
  isRevocation,
  isMyselfOperate,
}: HouseRelation): Action[] {
  switch (String(auditStatus)) {
    case '1':
      return Number(isRevocation) === 1 ? ['撤回'] : []
    case '2':
      return String(householdType) === '1' ? ['迁出', '查看成员'] : ['迁出']
    case '3':
      return isMyselfOperate ? ['移除', '重新申请'] : []
    case '9':
      return ['移除', '查看原因']
    default:
      return []
  }
}

/** What the owner of the house can do with the relation of another. */
export function memberActions(member: HouseRelation): Action[] {
  if (String(member.householdType) === '1') return []
  // An application in state 9 that somebody else made offers nothing; otherwise the rules are
  // those for one's own relation.
  const isForeign = String(member.auditStatus) === '9' && !member.isMyselfOperate
  return isForeign ? [] : ownActions(member)
}

/** The actions on the relations of a page. */
export function useRelationSteps(texts: {
  removes: string
  /** The form for another application. */
  applyAgain(relation: HouseRelation): void
  openMembers?(relation: HouseRelation): void
}) {
  const page = usePage()

  async function end({ relaId = '' }: HouseRelation, name: '迁出' | '移除', send: Send) {
    await send(endRelation(relaId, name), { done: `${name}成功` })
  }

  async function moveOut(relation: HouseRelation, send: Send) {
    const answer = await page.loading(getBillByHouseId({ houseId: relation.houseId }))
    // The page may have been left during the request; a toast or dialog would then appear on
    // another page.
    if (page.isGone) return
    if (!answer.success) return toast(failureText(answer))
    // Only a known amount of zero or less lets the move go on. A missing amount becomes NaN, and
    // every comparison with NaN is false, so undefined blocks it just as 0.01 does. This is why
    // the condition is negated instead of written as `> 0`.
    if (!(Number(answer.data?.theTotalAmountOfArrears ?? NaN) <= 0)) {
      const content = '房屋下存在欠费，暂时无法迁出，请缴纳欠款或联系物业处理。'
      await ask(DvConfirmDialog, { content, isShowCancel: false })
    } else if (await ask(DvConfirmDialog, { content: '确定迁出吗？' })) await end(relation, '迁出', send)
  }

  async function applyAgain(relation: HouseRelation) {
    const { houseId, personId = '' } = relation
    // The presence is asked again right before the form opens, since the list on the page may be
    // older than the person's latest relation.
    const answer = await page.loading(checkHouseholdPresence({ houseId, personId }))
    if (page.isGone) return
    if (!answer.success) toast(failureText(answer))
    else if (answer.data) toast('住户已存在，无法申请')
    else texts.applyAgain(relation)
  }

  // The `Record` type makes a new `Action` without a run a type error.
  const runs: Record<Action, Step<HouseRelation>['run']> = {
    迁出: moveOut,
    async 移除(relation, send) {
      const options = { content: texts.removes, cancelText: '否', confirmText: '是' }
      if (await ask(DvConfirmDialog, options)) await end(relation, '移除', send)
    },
    async 撤回({ relaId = '' }, send) {
      if (await ask(DvConfirmDialog, { content: '确定撤回吗？' }))
        await send(revokeOwnerApplication({ relaId }))
    },
    async 查看原因(relation) {
      // The confirm button means applying again, and 确定 is the cancel button that merely closes
      // the reason.
      const isAgain = await ask(DvConfirmDialog, {
        title: '未通过原因',
        content: relation.auditReason,
        cancelText: '确定',
        confirmText: '重新申请',
      })
      if (isAgain) await applyAgain(relation)
    },
    重新申请: applyAgain,
    // `openMembers` is optional; where it isn't given, this step does nothing.
    查看成员: relation => texts.openMembers?.(relation),
  }
  return (actions: Action[]): Step<HouseRelation>[] => actions.map(name => ({ name, run: runs[name] }))
}
