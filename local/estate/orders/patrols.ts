/*
 * Offers a fixed list of reasons for what a round left out and puts the chosen one on the order
 * through act, for patrols and inspections alike.
 */
import { makeId } from '../ids'
import type { Call, Services } from '../services'
import { act } from './work-order'
import { findOrder } from './work-orders'

const omitReasons = ['天气恶劣', '临时紧急任务', '设备故障', '人员不足'].map((reasonText, index) => ({
  reasonId: makeId('reason', index + 1),
  reasonText,
}))

const explainMissed = (call: Call) => {
  const { workOrderNo, reasonText } = call.query
  // The reason travels as its text, not as a reasonId from the list.
  act(findOrder(call, workOrderNo), call.user, { nodeKey: 27, reasonText })
}

export const patrolServices: Services = {
  'GET /pmd/app/patrol/getPatrolOmitReason': () => omitReasons,
  'POST /pmd/app/patrol/updatePatrolOmitReason': explainMissed,
  'POST /pmd/app/inspectTask/updateInspectOmitReason': explainMissed,
}
