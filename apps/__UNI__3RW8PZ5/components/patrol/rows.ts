/*
 * Describes how a patrol or inspection order is laid out on a record page: label and reader pairs
 * for the head, and titled sections that each decide by `isShown` whether they apply. The readers
 * take the task when they are called, but the choice of the responsible person's row is made when
 * `taskRows` runs, so the rows must be built again after a status change.
 */
import { momentOf } from '@platform/dates'
import type { PatrolTask } from '@estate/common/api/patrol/route'
import type { Row, Section } from '../record/rows'
import { hoursText, lateColour, workedColour, workedRows } from '../work-order/worked-rows'
import type { Kind } from './kinds'

type Rows = Row<PatrolTask>[]

/**
 * A patrol last updated by '系统' counts as planned in any status; status 2 does so only for an
 * inspection.
 */
const isPlanned = ({ taskStatus, updater }: PatrolTask, { isInspect }: Kind) =>
  isInspect
    ? [1, 2, 4].includes(Number(taskStatus))
    : updater === '系统' || [1, 4].includes(Number(taskStatus))

export const taskRows = (task: PatrolTask, kind: Kind): Rows => [
  ['任务编号', task => task.workOrderNo],
  ['计划开始时间', task => momentOf(task.taskBeginTime)],
  ['计划结束时间', task => momentOf(task.taskEndTime)],
  isPlanned(task, kind) ? ['计划人员', task => task.creator] : ['责任人', task => task.executePerson],
]

const worked = (colour?: string): Rows =>
  workedRows(
    {
      begin: task => task.actualBeginTime,
      end: task => task.actualEndTime,
      standard: task => hoursText(task.standardHours),
      total: task => hoursText(task.actualHours),
    },
    colour,
  )

/**
 * Returns a test for a task; the status is converted first, so '8' and 8 match alike.
 */
const hasStatus =
  (...codes: number[]) =>
  ({ taskStatus }: PatrolTask) =>
    codes.includes(Number(taskStatus))
const isLate = ({ tableTag }: PatrolTask) => Number(tableTag || 0) === 1

export const taskSections = ({ isInspect }: Kind): Section<PatrolTask>[] => [
  {
    title: '超时信息',
    isShown: isLate,
    rows: [
      ['超时时长', task => task.overTime, { colour: lateColour }],
      ...worked(isInspect ? workedColour : undefined),
    ],
  },
  {
    title: '完成情况',
    // A late order has its working times in the section above, so this one steps aside to avoid
    // showing them twice. An order in status 8 that isn't late shows this section and the closing
    // one.
    isShown: task => !isLate(task) && hasStatus(8, 99)(task),
    rows: worked(workedColour),
  },
  {
    title: '转单信息',
    isShown: hasStatus(6),
    rows: [
      ['转单原因', task => task.reason],
      ['申请时间', task => momentOf(task.statusRequest)],
    ],
  },
  {
    title: '关单信息',
    isShown: hasStatus(8),
    rows: [
      ['关单人', task => task.updater],
      ['关单时间', task => momentOf(task.actualEndTime)],
      ['关单原因', task => (isInspect && task.omitReason ? '漏巡关单' : task.closeReason)],
      ...(isInspect ? ([['漏巡原因', task => task.omitReason, { isOptional: true }]] as Rows) : []),
    ],
  },
]
