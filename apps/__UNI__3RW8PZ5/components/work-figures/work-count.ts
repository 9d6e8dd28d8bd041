import { filled } from '@platform/empty'
import type { MonthWork } from '@estate/common/api/staff/work'

/** Kind of work → its name. */
const kinds: Record<string, string> = {
  complainRecord: '报事投诉',
  inspectTask: '巡检',
  patrolInfo: '巡更',
  repairRecord: '报修服务',
}

export interface Figures {
  received: number
  completed: number
  /** Per cent. */
  rate: number
}

const figures = (received: number, completed: number): Figures => ({
  received,
  completed,
  rate: received && Math.round((completed / received) * 100),
})

/** The kinds of work that the answer counts, in its order, and all of them together. */
export function countWork(work: MonthWork) {
  const rows = Object.entries(work)
    .filter(([kind, count]) => kind in kinds && count)
    .map(([kind, count]) => {
      const { allTaskNum, completedTaskNum } = filled(count, { allTaskNum: 0, completedTaskNum: 0 })
      return { kind, name: kinds[kind]!, ...figures(allTaskNum, completedTaskNum) }
    })
  const sum = (field: 'received' | 'completed') => rows.reduce((total, row) => total + row[field], 0)
  return { rows, total: figures(sum('received'), sum('completed')) }
}

export type WorkRow = ReturnType<typeof countWork>['rows'][number]
