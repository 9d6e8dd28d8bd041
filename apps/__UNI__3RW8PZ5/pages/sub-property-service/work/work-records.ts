/*
 * Builds the list of work that was done in a month, for one of four kinds of record. The page's
 * query names the kind and the date; workRecords picks the matching description and completes it
 * with the tab, the stamp and a load that adds the date. Complaints and repairs are narrowed to
 * the signed-in member of staff by status and handler, while inspections and patrols use requests
 * for completed work. Records open either on a page of this application or in the host.
 */
import { momentOf } from '@platform/dates'
import type { Query } from '@platform/navigation'
import { getStaffComplaintPage, type Complaint } from '@estate/common/api/complaint/complaint'
import {
  getInspectCompletePage,
  getPatrolCompletePage,
  getRepairRecordPage,
  type DoneInspection,
  type DonePatrol,
  type OldRepairRecord,
} from '@estate/common/api/staff/work'
import { ComplainType, OldRepairType } from '@estate/common/dictionaries'
import type { RecordList } from '@estate/components/record/record-pages'
import { navigateToPage } from '@estate/router/router'
import { useMainStore } from '@estate/store/main'
import { sendHostEvent } from '@estate/utils/host-events'
import { houseText } from '@estate/utils/text'

/** "08:00:00,10:00:00" on a day → the day with 08:00-10:00. */
export const patrolTimeText = ({ patrolDate = '', patrolTime = '' }: Partial<DonePatrol>) => {
  // An empty text splits into one empty part, not into none, so the joined times are empty and the
  // next line drops them.
  const times = patrolTime.split(',').map(time => time.slice(0, 5))
  // Non-breaking spaces, because markup would collapse two ordinary ones into one.
  return [patrolDate, times.join('-')].filter(part => part).join('\u00a0\u00a0')
}

/** Begin and end below each other. */
export function planTimeText({ planInspectTime = '' }: Partial<DoneInspection>) {
  // The text is expected as begin, "至", end. Without the sign the end is undefined and shown as a
  // dash.
  const [begin, end] = planInspectTime.split('至')
  return `${begin || '-'} ~\n${end || '-'}`
}

/**
 * Gives false for a check-in that was in time or has no status, so there is a mark only for the
 * code 0.
 */
const lateMark = ({ checkInStatus }: { checkInStatus?: string }) => String(checkInStatus) === '0' && '超时'

/**
 * Leaves out what is the same for all kinds and is added by workRecords. The load differs from
 * that of a list: it takes a date and no status.
 */
type Records<Item> = Omit<RecordList<Item>, 'tabs' | 'stamp' | 'load'> & {
  load(query: { current: number; size: number; date: string }): ReturnType<RecordList<Item>['load']>
}

/** What the signed-in member of staff has done. */
const own = () => ({ status: '2', handler: useMainStore().staffId })

const complaints: Records<Complaint> = {
  // The query holds no status and no handler, so spreading it last overrides neither.
  load: query => getStaffComplaintPage({ ...own(), ...query }),
  title: ({ complaintType }) => ComplainType[complaintType],
  rows: [
    ['房屋位置', houseText],
    ['投诉内容', ({ content }) => content, { lines: 2 }],
    ['完成时间', ({ doneTime }) => momentOf(doneTime)],
  ],
  // The same detail page that the staff's complaint lists open.
  open: ({ complaintId }) => navigateToPage('p-complain-detail', { complaintId }),
}

const inspections: Records<DoneInspection> = {
  load: getInspectCompletePage,
  title: ({ inspectPlanName }) => inspectPlanName,
  mark: lateMark,
  rows: [
    ['计划时间', planTimeText],
    ['路线', ({ inspectRouteName }) => inspectRouteName],
    ['计划人员', ({ planStaff }) => planStaff],
    ['完成时间', ({ doneTime }) => momentOf(doneTime)],
  ],
  // Inspections have no page here: the host is told the taskId and opens the detail itself.
  open: ({ taskId }) => sendHostEvent('event_jump_inspect_detail', { taskId }),
}

const patrols: Records<DonePatrol> = {
  load: getPatrolCompletePage,
  title: ({ patrolRouteName }) => patrolRouteName,
  mark: lateMark,
  rows: [
    ['巡更时间', patrolTimeText],
    ['巡更人', ({ personListName }) => personListName],
    ['完成时间', ({ doneTime }) => momentOf(doneTime)],
  ],
  // As with inspections, the host opens the detail; it is given both lists of names along with the
  // id.
  open: ({ patrolId, planPersonListName, personListName }) =>
    sendHostEvent('event_jump_patrol_detail', { patrolId, planPersonListName, personListName }),
}

const repairs: Records<OldRepairRecord> = {
  // Narrowed by the same status and handler as the complaints.
  load: query => getRepairRecordPage({ ...own(), ...query }),
  title: ({ repairType }) => OldRepairType[repairType],
  rows: [
    ['房屋位置', houseText],
    ['报修内容', ({ content }) => content, { lines: 2 }],
    ['完成时间', ({ maintainTime }) => momentOf(maintainTime)],
  ],
  open: ({ repairId }) => navigateToPage('p-old-repair-detail', { repairId }),
}

/**
 * Keyed by the type in the page's query. The records are of different item types, which is why the
 * table gives up on a common one.
 */
const kinds: Record<string, [title: string, records: Records<any>]> = {
  complainRecord: ['投诉工作记录', complaints],
  inspectTask: ['巡检工作记录', inspections],
  patrolInfo: ['巡更工作记录', patrols],
}

/** What was done in a month, of one kind; repairs where it is no other. */
export function workRecords({ type = '', date = '' }: Query): { title: string; list: RecordList<any> } {
  // A missing or unknown type falls back to repairs, so they have no key in the table. The type
  // "patrolInfo" gives the patrols and their title.
  const [title, records] = kinds[type] ?? ['报修工作记录', repairs]
  return {
    title,
    list: {
      ...records,
      tabs: [{ name: title, status: '' }],
      // The date from the query is fixed for the list and added to each page that is asked for.
      // The tab's status is not passed on, as the kinds set their own where they need one.
      load: ({ current, size }) => records.load({ current, size, date }),
      // One stamp for all, since the lists hold finished work only.
      stamp: () => 'common/icon_label_completed_green.png',
    },
  }
}
