/*
 * Supplies two reminder lists and a detail page with their rows, stamps and steps. The two lists
 * come from one builder and differ by side, which decides the tabs, the request's `all` flag and
 * the steps on a card. Opening a card hands the side on as `currentTabIndex`, from which the
 * detail page picks its own steps. Steps that need a written text go through one shared dialog
 * before anything is sent.
 */
import { host } from '@platform/host'
import type { RequestResult } from '@platform/http'
import type { Query } from '@platform/navigation'
import { toast } from '@platform/toast'
import {
  getUrgedTaskDetail,
  getUrgedTaskPage,
  stopUrgedTask,
  submitUrgedFeedback,
  type UrgedTask,
} from '@estate/common/api/bill/urged'
import { ask } from '@estate/components/ask'
import DvInputDialog from '@estate/components/dv-input-dialog/dv-input-dialog.vue'
import type { RecordDetail, RecordList, Send, Step } from '@estate/components/record/record-pages'
import type { Row } from '@estate/components/record/rows'
import { navigateToPage } from '@estate/router/router'
import { houseText } from '@estate/utils/text'

/** Whose reminders: of the project, or the signed-in user's own. */
type Side = 'all' | 'own'

/**
 * Stopped ('1') or successful ('2'): such a task gets no steps. `String` lets a numeric status
 * match too.
 */
const isOver = ({ status }: UrgedTask) => ['1', '2'].includes(String(status))
const isStatus = (status: string) => (task: UrgedTask) => String(task.status) === status

/**
 * The suffix is added only to a house name that is there: "101" becomes "101房", an empty one stays
 * empty.
 */
export const urgedHouse = ({ buildingName, unitName, houseName }: UrgedTask) =>
  houseText({ buildingName, unitName, houseName: houseName && `${houseName}房` })

/**
 * Zero is a real value: 0 with '元' gives "0元", and only undefined or '' gives "-".
 */
const withUnit = (value: number | string | undefined, unit: string) =>
  value === undefined || value === '' ? '-' : `${value}${unit}`

/**
 * `request` is a function so that nothing is sent before the text is accepted.
 */
async function write(title: string, send: Send, request: (remark: string) => Promise<RequestResult>) {
  await ask(DvInputDialog, {
    title,
    placeholder: `请输入${title}（5-100字）`,
    maxLength: 100,
    accept(remark) {
      // Blanks at the ends don't count towards the five characters, yet the remark is sent as
      // typed.
      if (remark.trim().length >= 5) return send(request(remark))
      toast('填写内容不能少于5个字')
      return false
    },
  })
}

const callOwner: Step<UrgedTask> = {
  name: '呼叫',
  run: ({ telephone }) => telephone && host.device.call(telephone),
}

const stop: Step<UrgedTask> = {
  name: '终止',
  // Stopping goes by house, while feedback goes by reminder id.
  run: ({ houseId }, send) => write('终止原因', send, remark => stopUrgedTask({ houseId, remark })),
}

const feedback: Step<UrgedTask> = {
  name: '催缴反馈',
  run: ({ urgedId }, send) => write('催缴反馈', send, remark => submitUrgedFeedback({ urgedId, remark })),
}

/** A reminder that changes hands goes on under another id. */
const assign = (task: UrgedTask, refresh = (_urgedId: string) => {}): Step<UrgedTask> => ({
  name: isStatus('9')(task) ? '分配' : '重新分配',
  // The whole task travels as JSON in the query; `refresh` is heard from the opened page.
  run: () => navigateToPage('p-urged-distribution', { data: JSON.stringify(task) }, { refresh }),
})

/**
 * An own task in status '0' with a `personId` gets 呼叫 and 催缴反馈; in status '9' only 呼叫.
 */
export function cardSteps(task: UrgedTask, side: Side): Step<UrgedTask>[] {
  if (isOver(task)) return []
  const calls = task.personId ? [callOwner] : []
  if (side === 'all') return [...calls, stop, assign(task)]
  return isStatus('0')(task) ? [...calls, feedback] : calls
}

const stamp = ({ status }: UrgedTask) =>
  ({
    9: 'common/icon_urged_unassigned.png',
    0: 'common/icon_urged_running.png',
    2: 'common/icon_urged_success.png',
    1: 'common/icon_urged_stopped.png',
  })[status]

/**
 * `uncollected` fills two rows: 欠费金额 until the status is '2', 缴纳金额 from then on.
 */
const amountRows: Row<UrgedTask>[] = [
  ['欠费金额', task => !isStatus('2')(task) && withUnit(task.uncollected, '元'), { isOptional: true }],
  ['欠费时长', task => !isStatus('2')(task) && withUnit(task.arrearsDuration, '个月'), { isOptional: true }],
  ['缴纳金额', task => isStatus('2')(task) && withUnit(task.uncollected, '元'), { isOptional: true }],
]

const tabs = [
  { name: '全部', status: '' },
  { name: '待分配', status: '9' },
  { name: '进行中', status: '0' },
  { name: '成功', status: '2' },
  { name: '终止', status: '1' },
]

const listOf = (name: string, side: Side): RecordList<UrgedTask> & { name: string } => ({
  name,
  tabs: side === 'all' ? tabs : tabs.filter(({ status }) => status !== '9'),
  load: ({ status, current, size }) =>
    getUrgedTaskPage({ status, current, size, all: side === 'all' ? '1' : '0' }),
  title: urgedHouse,
  stamp,
  rows: [
    ['业主姓名', ({ personName }) => personName],
    ...amountRows,
    ['催缴人', ({ staffId, staffName }) => side === 'all' && staffId && staffName, { isOptional: true }],
    ['终止原因', task => isStatus('1')(task) && (task.remark || '-'), { isOptional: true }],
  ],
  open: ({ urgedId, houseId }) =>
    navigateToPage('p-urged-detail', { urgedId, houseId, currentTabIndex: side === 'all' ? 0 : 1 }),
  steps: task => cardSteps(task, side),
})

export const allUrged = listOf('所有催缴', 'all')
export const ownUrged = listOf('催缴任务', 'own')

export function urgedDetail({
  urgedId = '',
  houseId = '',
  currentTabIndex = '',
}: Query): RecordDetail<UrgedTask> {
  // Kept outside `load`, so that loading after a reassignment asks for the new id; an empty id
  // leaves the old one.
  let currentId = urgedId
  return {
    load: () => getUrgedTaskDetail({ urgedId: currentId, houseId, currentTabIndex }),
    stamp,
    rows: [
      ['房屋位置', urgedHouse],
      [
        '业主姓名',
        ({ personName }) => personName,
        { phone: ({ personId, telephone }) => (personId ? telephone : undefined) },
      ],
      ...amountRows,
    ],
    steps(task) {
      if (isOver(task)) return []
      // Query values arrive as text, hence '0' and not 0.
      return currentTabIndex === '0' ? [stop, assign(task, id => (currentId = id || currentId))] : [feedback]
    },
  }
}
