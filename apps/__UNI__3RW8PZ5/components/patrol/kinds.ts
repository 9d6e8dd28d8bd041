import {
  appendInspectProblem,
  appendPatrolProblem,
  getInspectConfig,
  getInspectStandardItem,
  getPatrolConfig,
  getPatrolStandardItem,
  submitInspectIssue,
  submitPatrolIssue,
} from '@estate/common/api/patrol/check'
import {
  getInspectTaskDetail,
  getPatrolTaskDetail,
  signInInspectPointByQr,
  signInPatrolPointByQr,
} from '@estate/common/api/patrol/route'
import type { DeviceCode } from '../dv-qr-code/device-code'
import { inspectServiceTree, patrolServiceTree } from '../select-property-service-type/service-trees'

/** Patrols and inspections are walked in the same way; this is where they differ. */
export interface Kind {
  isInspect: boolean
  /** What is done at a point. */
  word: '巡更' | '巡检'
  /** Before the points and items that are to be visited. */
  due: '应巡' | '应检'
  /** Ends the message for the code of another point. */
  wrongCode: string
  /** How the router keys of the pages begin. */
  pages: 'p-patrol' | 'p-inspect'
  load: typeof getPatrolTaskDetail
  loadConfig: typeof getPatrolConfig
  loadStandards: (pointId: string) => ReturnType<typeof getPatrolStandardItem>
  signIn: (pointId: string, code: DeviceCode) => ReturnType<typeof signInPatrolPointByQr>
  submit: typeof submitPatrolIssue
  append: typeof appendPatrolProblem
  loadServices: ReturnType<typeof patrolServiceTree>
}

export const patrol: Kind = {
  isInspect: false,
  word: '巡更',
  due: '应巡',
  wrongCode: '巡更点位的二维码！',
  pages: 'p-patrol',
  load: getPatrolTaskDetail,
  loadConfig: getPatrolConfig,
  loadStandards: patrolPointId => getPatrolStandardItem({ patrolPointId }),
  signIn: (patrolPointId, { id, type }) =>
    signInPatrolPointByQr({ patrolPointId, QRPatrolPointId: id, type }),
  submit: submitPatrolIssue,
  append: appendPatrolProblem,
  loadServices: patrolServiceTree(),
}

export const inspect: Kind = {
  isInspect: true,
  word: '巡检',
  due: '应检',
  wrongCode: '巡检点位的二维码!',
  pages: 'p-inspect',
  load: getInspectTaskDetail,
  loadConfig: getInspectConfig,
  loadStandards: inspectPointId => getInspectStandardItem({ inspectPointId }),
  signIn: (inspectPointId, { id, type }) =>
    signInInspectPointByQr({ inspectPointId, QRInspectPointId: id, type }),
  submit: submitInspectIssue,
  append: appendInspectProblem,
  loadServices: inspectServiceTree,
}
