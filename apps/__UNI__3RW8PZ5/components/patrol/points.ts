import type { PatrolPoint, PatrolTask } from '@estate/common/api/patrol/route'
import { stateColours, type RouteCount } from '../route/route-point'
import type { Kind } from './kinds'

const isOpen = ({ status }: PatrolPoint) => Number(status) === 0
const isDone = ({ status }: PatrolPoint) => Number(status) === 1
const isFree = ({ signType }: PatrolPoint) => Number(signType) === 3
const isQualified = ({ resultType }: PatrolPoint) => Number(resultType) === 1

/**
 * Whether the order of the route keeps a point back, for every point. A patrol goes on past a point that needs no
 * sign-in; an inspection waits for each one, and locks what was skipped.
 */
export function lockedPoints(
  { pointList = [], orderedLine }: Pick<PatrolTask, 'pointList' | 'orderedLine'>,
  { isInspect }: Pick<Kind, 'isInspect'>,
): boolean[] {
  if (Number(orderedLine) !== 1) return pointList.map(() => false)
  return pointList.map((point, index) => {
    const previous = pointList[index - 1]
    if (!isInspect) return !!previous && !isFree(previous) && isOpen(previous)
    if (!isOpen(point) && !isFree(point)) return !isDone(point)
    return previous ? isOpen(previous) : !isOpen(point)
  })
}

/** What the page knows besides the order. */
export interface Surroundings {
  /** The user is the one who walks the route. */
  isMine: boolean
  /** A point in order needs evidence too. */
  isEvidenceAsked: boolean
}

const canWork = (
  { isInspect }: Pick<Kind, 'isInspect'>,
  point: PatrolPoint,
  { isMine, isEvidenceAsked }: Surroundings,
) => {
  if (!isInspect) return !isDone(point) || isEvidenceAsked || !isQualified(point)
  return isMine && (isOpen(point) || (isDone(point) && (isEvidenceAsked || Number(point.resultType) === 2)))
}

/** What can be done at a point while the order is under way. */
export function actionsAt(
  kind: Pick<Kind, 'isInspect'>,
  { taskStatus }: Pick<PatrolTask, 'taskStatus'>,
  point: PatrolPoint,
  surroundings: Surroundings,
): ('skip' | 'work')[] {
  if (Number(taskStatus) !== 5 || !canWork(kind, point, surroundings)) return []
  return kind.isInspect && isOpen(point) && !isFree(point) ? ['skip', 'work'] : ['work']
}

/** How the work at a point begins. */
export function entryTo(point: PatrolPoint) {
  if (isDone(point)) return 'append'
  if (isFree(point)) return 'execute'
  return Number(point.signType) === 1 ? 'scan' : 'device'
}

export const entryName = (point: PatrolPoint, { word }: Pick<Kind, 'word'>) =>
  ({ append: '追加问题', execute: word, scan: '扫码签到', device: '设备签到' })[entryTo(point)]

export function stateOf(point: PatrolPoint) {
  if (isOpen(point)) return { text: isFree(point) ? '无需签到' : '未签到' }
  if (isDone(point)) {
    return isQualified(point)
      ? { text: '点位合格', colour: stateColours.good }
      : { text: '点位异常', colour: stateColours.bad }
  }
  return Number(point.status) === 2 ? { text: '已跳过', colour: stateColours.skipped } : undefined
}

/** The figures over the route: what is left, or what was looked at in all. */
export function countsOf(
  task: PatrolTask,
  { isInspect, due }: Pick<Kind, 'isInspect' | 'due'>,
): RouteCount[] {
  const done = isInspect ? task.inspectPointCount : task.patrolPointCount
  const isSummary = isInspect ? Number(task.taskStatus) === 99 : [2, 3].includes(Number(task.patrolLabel))
  const all = { name: `${due}点位`, value: task.pointCount }
  const abnormal = { name: '异常点位', value: task.pointAbnormalCount, isError: true }
  return isSummary
    ? [
        all,
        abnormal,
        { name: `${due}项`, value: task.checkItemCount },
        { name: '异常项', value: task.notPassItemCount, isError: true },
      ]
    : [all, { name: '剩余点位', value: task.pointCount - done }, abnormal]
}

/** The last point is behind: a round without points can't be finished. */
export const canFinish = ({ pointList = [] }: Pick<PatrolTask, 'pointList'>) =>
  pointList.length > 0 && !hasOpenPoint({ pointList })

export const hasOpenPoint = ({ pointList = [] }: Pick<PatrolTask, 'pointList'>) => pointList.some(isOpen)
