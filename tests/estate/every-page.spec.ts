/*
 * Opens the pages of the estate app one by one through openEveryPage and tells it, for each page
 * name, what must be seen there. The table near the end holds that expectation, with a user, a
 * query or a page to start from where an entry needs them. The small builders above it make the
 * queries. Some are settled when the module loads, from fixed lists of devices, points, houses and
 * people; the others are functions that look a record up in the estate of the local server they
 * are handed. A changed record, or a changed order of records, can therefore change which page
 * content is expected.
 */
import type { Page } from '@playwright/test'
import { pageTable } from '@estate/router/pages'
import { makeId, timeText } from '../../local/estate/ids'
import { states } from '../../local/estate/orders/work-order-flow'
import { points } from '../../local/estate/patrols/points'
import { personNamed } from '../../local/estate/people/people'
import { photo } from '../../local/estate/photos'
import { devices } from '../../local/estate/places/devices'
import { houseNamed } from '../../local/estate/places/houses'
import { homeProject } from '../../local/estate/places/projects'
import { find } from '../../local/estate/services'
import type { Local } from '../../local/server'
import { openEveryPage, type Opening } from '../every-page'
import { button, estateApp, shown } from '../fixtures'

/**
 * The query of an opening is optional, so NonNullable strips the undefined and leaves the function
 * that takes the local server and returns the values.
 */
type Query = NonNullable<Opening['query']>

/**
 * These ids go into queries under their own names, while the names are renamed so that project and
 * house can stand side by side in one object.
 */
const { projectId, name: projectName } = homeProject
const { houseId, name: houseName } = houseNamed('1栋2单元1201')

/**
 * Ignores the local server and returns the same object on every call. Whatever is passed in is
 * worked out while the module loads, so it must not depend on what a test does to the estate.
 */
const fixed =
  (values: Record<string, string>): Query =>
  () =>
    values
/** A record that is handed over whole. */
const data =
  (record: (local: Local) => unknown): Query =>
  local => ({ data: JSON.stringify(record(local)) })

/** The newest order that reads so. */
const orderOf = ({ estate }: Local, text: string) =>
  estate.orders.findLast(({ content }) => content.includes(text))!
/**
 * The pages expect the number of an order under different keys, so the key is a parameter:
 * order('卫生间洗手盆', 'repairNo') gives { repairNo: no }. Values in more are spread last and would win
 * over the number if they used the same key. A text that matches no order fails here, when no is
 * read from undefined.
 */
const order =
  (text: string, field: string, more = {}): Query =>
  local => ({ [field]: orderOf(local, text).no, ...more })

/** For the pages that the buttons of a repair lead to. */
const action =
  (text: string, more = {}): Query =>
  local => {
    // An order keeps its state as a key into states, and the page wants the status found there,
    // turned into a string because the values go into a query.
    const { no, state, type } = orderOf(local, text)
    return { workOrderNo: no, workOrderStatus: String(states[state].status), workOrderType: type, ...more }
  }
/**
 * The node key and the flag are added to the three values that action takes from the order; they
 * are strings, like the rest of the query.
 */
const dispatch = (text: string) => action(text, { nodeKey: '3', showContinue: 'true' })
const putUp = (text: string) => action(text, { nodeKey: '10' })
/**
 * Needs two values of the order itself on top of those from action, so it looks the order up
 * first.
 */
const finish =
  (text: string): Query =>
  local => {
    const { service, createdAt } = orderOf(local, text)
    // action returns a query and not the values, so it is called at once with the same local
    // server. Both lookups use the same text on the same estate and so meet the same order.
    return action(text, { serviceId: service.id, createTime: timeText(createdAt) })(local)
  }

/**
 * The device is looked up when the table below is built, in the static list and not in the estate
 * of a server. A misspelt name therefore shows up on loading the module, before a page is opened.
 */
const device = (name: string) => fixed({ deviceId: find(devices, 'deviceName', name).deviceId })
/**
 * Picks the last maintenance record with the wanted isDone: false serves the page where the work
 * is carried out, true the page that shows the finished result.
 */
const maintained =
  (isDone: boolean): Query =>
  ({ estate }) => ({
    deviceRecordId: estate.maintenance.findLast(record => record.isDone === isDone)!.deviceRecordId,
  })
const remoteRun: Query = ({ estate }) => {
  // Takes whichever run stands first, so the text expected on the long site report has to belong
  // to that run.
  const { businessId, reportNo } = estate.remoteRuns[0]!
  return { businessId, reportNo }
}

/** The first point of every route, where the rounds that are done have found something. */
const gate = points[0]!
/**
 * Written out and not looked up by text, so they must stay equal to the numbers in the estate. The
 * second also serves as the text that the report list has to show.
 */
const [runningInspection, doneInspection] = ['X20260506000001', 'X20260506000006']
/**
 * For orders whose number is known beforehand: the values are fixed, and more adds what a single
 * page wants besides, such as checkResult.
 */
const sitePoint = (orderNo: string, more = {}) =>
  fixed({ orderNo, inspectionPointId: gate.pointId, projectId, ...more })
/**
 * The counterpart of sitePoint for orders found by their text. It sends the number as workOrderNo
 * and the point under pointId and pointName, and leaves the project out.
 */
const roundPoint = (text: string, more = {}) =>
  order(text, 'workOrderNo', { pointId: gate.pointId, pointName: gate.name, ...more })
/**
 * Adds the two values that the check record pages get on top of a plain point; the patrol and the
 * inspection page share it.
 */
const newIssue = (text: string) => roundPoint(text, { resultType: '2', hasAppend: 'true' })
const pointWithDevice =
  (text: string): Query =>
  local => {
    // Another point than gate is used here, because its deviceId has to go along for the page
    // where a device is signed. The name is renamed to pointName, the key used in data.
    const { pointId, name: pointName, deviceId } = find(points, 'name', '配电房')
    // Two separate JSON strings: data describes the point, model carries the number of the order.
    // Merging them into one object would change both keys of the query.
    return {
      data: JSON.stringify({ pointId, pointName, deviceId }),
      model: JSON.stringify({ workOrderNo: orderOf(local, text).no }),
    }
  }

/**
 * Uses the first application, which is why the pages that take this query look for the text about
 * kitchen and bathroom or for the hint of a refusal.
 */
const renovation: Query = ({ estate }) => ({
  decorationAuditId: estate.decorations.applications[0]!.decorationAuditId,
})
/**
 * Shared by delays and acceptances, which both carry pageCardStatus. Here 0 counts as waiting;
 * with statuses 0, 1, 0, 2 findLast would pick the third record.
 */
const isWaiting = ({ pageCardStatus }: { pageCardStatus: number }) => pageCardStatus === 0
/** The last ones that wait are the landlord's. */
const delay: Query = ({ estate }) => ({ delayAuditId: estate.decorations.delays.findLast(isWaiting)!.id })
/**
 * The same acceptance is opened by the landlord's detail page, by the manager's detail page and by
 * the refusal that starts from the latter.
 */
const acceptance: Query = ({ estate }) => ({
  acceptanceAuditId: estate.decorations.acceptances.findLast(isWaiting)!.id,
})

/**
 * Takes the first complaint that contains the text, unlike orderOf, which takes the last. The key
 * can be changed because c-appraise reads the same number as id.
 */
const complaint =
  (text: string, field = 'complaintId'): Query =>
  ({ estate }) => ({
    [field]: estate.complaints.find(({ content }) => content.includes(text))!.complaintId,
  })
/**
 * The visit is found by the exact visitorName in the estate. more carries what a page wants
 * besides the id, such as the full name of the house for the resident's detail page.
 */
const visit =
  (name: string, more = {}): Query =>
  ({ estate }) => ({ visitId: find(estate.visits, 'visitorName', name).visitId, ...more })
/**
 * Relies on the order of the list: the first release must be the old sofa, since two detail pages
 * look for that text.
 */
const release: Query = ({ estate }) => ({ id: estate.releases[0]!.id })
/**
 * The first notice has to be the one about the water tank, which both the manager's and the
 * resident's detail page expect.
 */
const notice: Query = ({ estate }) => ({ noticeId: estate.notices[0]!.noticeId })
const carPayment: Query = ({ estate }) => {
  // Plate and order number come from one payment, so that they belong together; the detail page is
  // expected to show the monthly price of this first payment.
  const { plateNumber, payOrderNo } = estate.carPayments[0]!
  return { plateNumber, payOrderNo }
}
const reminder: Query = ({ estate }) => {
  // The houseId taken out here hides the one at the top of the module. The query must carry the
  // house of the reminder, 3栋1单元602, and not 1栋2单元1201.
  const { urgedId, houseId } = find(estate.urged, 'houseId', houseNamed('3栋1单元602').houseId)
  return { urgedId, houseId, currentTabIndex: '0' }
}
/**
 * Narrowed by house and by auditStatus '1', since a house can have several relations. The whole
 * relation goes along as JSON, and the four pages that use it get the same one.
 */
const applicant = data(({ estate }) =>
  estate.relations.find(row => row.houseId === houseId && row.auditStatus === '1'),
)
/**
 * Resolved while the table is built, from the list of people, so the cancellation pages get the
 * number that belongs to the named account.
 */
const phoneOf = (name: string) => fixed({ telephone: personNamed(name).phone })
/**
 * Eleven digits without gaps; both second steps of changing a number have to show them in groups
 * of 3, 4 and 4.
 */
const newPhone = fixed({ newTelephone: '13712345678' })
/**
 * The ids inside have to agree with each other: roomid equals inviteID, and inviter equals
 * deviceID. The page is expected to show the deviceAlias and not the deviceName.
 */
const call = data(() => ({
  deviceID: 'door',
  deviceName: '门口机',
  deviceAlias: '1栋门口机',
  roomid: '7001',
  callMessage: { inviteID: '7001', inviter: 'door' },
}))

/** Taps these texts one after the other, each where it first shows. */
const tap =
  (...texts: string[]) =>
  async (page: Page) => {
    // The taps are awaited in turn because a later text may stand on the page that an earlier tap
    // opens. Exact matching keeps a short word such as 巡检 from hitting a longer label that
    // contains it, and the filter passes over hidden copies.
    for (const text of texts)
      await shown(page).getByText(text, { exact: true }).filter({ visible: true }).first().tap()
  }
/**
 * Searches by name and then taps the house in the result. Without further texts it stops there, on
 * the detail page; with 编辑 it goes one step on to the edit page.
 */
const findResident =
  (...texts: string[]) =>
  async (page: Page) => {
    await shown(page).getByPlaceholder('请输入住户姓名').fill('周子涵')
    await tap('查询', '3栋1单元602房', ...texts)(page)
  }
const findCar = (text: string) => async (page: Page) => {
  // The plate is entered through buttons and not typed, so the first place is tapped before the
  // characters.
  await shown(page).getByLabel('第1位').tap()
  // One tap for each of the seven characters, in order: 闽, D, 5, T, 0, 0, 8. The zero is tapped
  // twice, so each tap must have finished before the next begins.
  for (const character of '闽D5T008') await button(page, character).tap()
  // The position counts from the top left corner of the element, so this lands at its edge and not
  // in its middle, where a tap would go by default.
  await page.locator('.dv-cards').tap({ position: { x: 5, y: 5 } })
  await tap('查询', text)(page)
}
/**
 * tap finds things by their text, but the second target is found by its label, hence a step of its
 * own.
 */
async function bindWeChat(page: Page) {
  await tap('账号绑定')(page)
  await shown(page).getByLabel('微信').tap()
}

/** Shows a field with that hint. */
const field =
  (hint: string): Opening['shows'] =>
  screen =>
    screen.getByPlaceholder(hint)
/**
 * A hint is not text on the page, so a plain string would not find it; the refusal pages share
 * this locator.
 */
const refusal = field('请输入拒绝原因')

/**
 * Keyed by the last part of a page's path, as nameOf returns it. A plain string is an entry with
 * nothing but the expected text. Where from and query stand together, the query equals that of the
 * page started from, so the two entries must be changed together. The pattern for finished work
 * wants a digit from 1 to 9 after the label: 已完成 3 passes, 已完成 0 does not.
 */
const openings: Record<string, string | Opening> = {
  // It stands in for a page that is missing, and logs that.
  index: { shows: '工单流转入口', provokes: /跳转目标不存在/ },
  'index-order-repair': '业主报修登记',
  'index-device-work': '设备房详情',
  'index-device-maintain': '执行保养详情',
  'index-device-repair': '设备设施报事详情',
  'index-decoration': '装修申请列表',
  'index-auth-register': '物品放行登记',
  'index-my-house': '添加房屋成员界面',
  'index-property-service': '投诉登记',
  'index-device-inspection': '一键巡检',
  'index-patrol': '巡更执行',
  'index-inspect': '巡检执行',
  'index-visit-check': '住户审核',
  'index-smart-home': '门禁监视列表',
  example: '选项一',
  'component-example': '图片选择组件',
  'c-repair-appraise': { shows: '请您对本次服务进行评价', user: 'owner', query: action('玄关灯闪烁') },
  'c-repair-select-staff': { shows: '李志明', query: dispatch('主卧飘窗') },
  'h-repair-list': '水电维修-龙头更换',
  'h-repair': '报修',
  'h-repair-register': '水管漏水',
  'h-repair-detail': { shows: '一直滴水', query: order('卫生间洗手盆', 'repairNo') },
  'p-repair': '报修',
  'p-repair-detail': { shows: '一直滴水', query: order('卫生间洗手盆', 'repairNo') },
  'p-repair-transfer-order': { shows: '请选择转交人', user: 'staff', query: action('入户门锁芯') },
  'p-repair-putup': { shows: '结束时间', query: putUp('阳台地漏') },
  'p-repair-register': '报事报修',
  'p-repair-history-list': '客厅插座冒火花',
  'p-repair-finish-feedback': { shows: '水电维修-水管漏水', user: 'staff', query: finish('阳台地漏') },
  'p-repair-list': { shows: 'A相接头发热', user: 'staff' },
  'p-repair-work': '设备巡检-配电房巡检',
  'c-repair-detail': '报修',
  'p-devicework-info': { shows: 'DT-2019-0001', query: device('1号客梯') },
  'p-devicework-ledger': '给排水',
  'p-devicework-house': { shows: 'SBF-001', from: ['p-devicework-ledger', tap('设施空间(3)', '配电房(1)')] },
  'p-device-work-qrcode': '对准二维码自动扫描',
  'p-local-inspection': { shows: '道闸起落正常', user: 'staff', query: sitePoint(runningInspection) },
  'p-local-inspection-detail': { shows: '设备房周巡检', query: fixed({ orderNo: runningInspection }) },
  'p-point-inspection-detail': {
    shows: '道闸起落正常',
    query: sitePoint(doneInspection, { pointcheckResult: '2' }),
  },
  'p-inspection-checkrecord': {
    shows: '不合格',
    user: 'staff',
    query: sitePoint(runningInspection, { checkResult: '2', isDetailpush: 'true' }),
  },
  'p-inspection-issue': { shows: '不符合要求', query: sitePoint(doneInspection) },
  'p-inspection-report': { shows: doneInspection, query: fixed({ state: '0' }) },
  'p-one-key-inspection': { shows: '实际巡检项目数：1个', query: fixed({ orgName: projectName }) },
  'p-inspection-select-org': { shows: '东区服务站', query: fixed({ type: '1' }) },
  'p-remote-inspection': '巡检项目/设施空间',
  'p-remote-inspection-history': '澜湾花园',
  'p-remote-inspection-execute': {
    shows: 'A相电压过低告警',
    query: data(() => ({ projectId, projectName, selectDeviceSpaceIdList: [] })),
  },
  'p-remote-inspection-dashboard': '混合水泵房',
  'p-remote-inspection-detail': { shows: '消防控制室', query: fixed({ projectId }) },
  'p-inspection-site-report': { shows: '道闸起落正常', query: fixed({ repairNo: doneInspection }) },
  'p-inspection-long-site-report': { shows: 'SXT-0101', query: remoteRun },
  'p-inspection-transfer-order': {
    shows: '请选择转交人',
    user: 'staff',
    query: fixed({ orderId: runningInspection }),
  },
  'p-inspection-putup': {
    shows: '结束时间',
    query: fixed({ repairNo: runningInspection, mode: '1', status: '3' }),
  },
  'c-inspection-select-staff': {
    shows: '李志明',
    query: fixed({ orderId: 'X20260506000003', status: '2', showContinue: 'true' }),
  },
  'p-perform-maintain': { shows: '润滑油状态', user: 'staff', query: maintained(false) },
  'p-perform-maintain-detail': { shows: '运行是否平稳', query: maintained(true) },
  'p-device-maintain-detail': { shows: 'SB-2020-0012', query: order('生活水泵季度保养', 'orderNo') },
  'p-maintain-record': { shows: '1号客梯半月保养', query: device('1号客梯') },
  'p-maintain-transfer-order': {
    shows: '请选择转交人',
    user: 'staff',
    query: order('1号客梯半月保养', 'orderId'),
  },
  'p-maintain-putup': {
    shows: '结束时间',
    query: order('生活水泵季度保养', 'repairNo', { mode: '1', status: '3' }),
  },
  'c-maintain-select-staff': {
    shows: '李志明',
    query: order('1号客梯半月保养', 'orderId', { status: '4', showContinue: 'true' }),
  },
  'p-device-repair-detail': { shows: 'A相接头发热', query: order('A相接头发热', 'workOrderNo') },
  'p-device-repair-transfer-order': { shows: '请选择转交人', user: 'staff', query: action('消防主机反复') },
  'p-device-repair-putup': { shows: '结束时间', query: putUp('A相接头发热') },
  'p-device-repair-finish-feedback': { shows: '配电柜过热', user: 'staff', query: finish('A相接头发热') },
  'c-device-repair-select-staff': { shows: '李志明', query: dispatch('电机温度偏高') },
  'c-device-repair-appraise': { shows: '请您对本次服务进行评价', query: order('消火栓箱', 'repairNo') },
  'h-decoration-apply': '3栋1单元602',
  'h-decoration-list': '1栋2单元1201',
  'h-decoration-detail': { shows: '厨房与卫生间翻新', query: renovation },
  'h-decoration-delay-detail': { shows: '出租前翻新', user: 'landlord', query: delay },
  'h-complain-list': '楼道垃圾',
  'h-complain-detail': { shows: '楼道垃圾', query: complaint('楼道垃圾') },
  'h-complain-register': '1栋2单元1201',
  'c-appraise': { shows: '请您对本次服务进行评价', user: 'owner', query: complaint('门岗态度', 'id') },
  'p-complain-list': '楼道垃圾',
  'p-complain-detail': { shows: '楼道垃圾', query: complaint('楼道垃圾') },
  'p-complain-assign': { shows: '李志明', query: complaint('楼道垃圾') },
  'p-complain-complete': { shows: field('请输入处理结果'), user: 'staff', query: complaint('电梯按键') },
  'p-old-repair-detail': { shows: '已更换密封圈', query: fixed({ repairId: makeId('repair', 1) }) },
  'p-work-record': { shows: /已完成\s*[1-9]/, user: 'staff' },
  'p-work-record-list': { shows: '设备用房路线', user: 'staff', from: ['p-work-record', tap('巡检')] },
  'h-article-release-list': '钢琴',
  'h-article-release-detail': { shows: '旧沙发一套', query: release },
  'h-article-release-apply': '1栋2单元1201',
  'p-car-audit-list': '闽DD66880',
  'p-car-audit-detail': { shows: '东门入口', from: ['p-car-audit-list', tap('闽DD66880')] },
  'p-car-audit-refuse': {
    shows: refusal,
    // This page gets its application by id, while the detail page of the same list is reached by a
    // tap on the plate.
    query: ({ estate }) => ({ preRegId: estate.carApplications[0]!.preRegId }),
  },
  'p-car-register': '请选择停车场',
  'h-visitor-invitation-list': '赵师傅',
  'h-visitor-invitation-detail': { shows: '陈志明', query: visit('陈志明', { houseFullName: houseName }) },
  'h-visitor-invitation-register': '1栋2单元1201',
  'h-visitor-invitation-add-person': { shows: '居民身份证', query: fixed({ personList: '[]' }) },
  'h-visitor-qrcode': { shows: '东门人行道闸', from: ['h-visitor-invitation-list', tap('二维码')] },
  'c-face-protocol': { shows: '目的与适用范围', user: 'owner' },
  'c-scan-qrcode': { shows: '对准二维码自动扫描', query: fixed({ parseType: 'INSPECTION' }) },
  'c-transfer-order-staff-select': '邓佳',
  'h-check-accept-list': { shows: '5栋1单元101', user: 'landlord' },
  'h-check-accept-detail': { shows: '出租前翻新', user: 'landlord', query: acceptance },
  'h-check-accept-register': { shows: '出租前翻新', user: 'landlord' },
  'p-check-accept-list': '3栋2单元102',
  'p-check-accept-detail': { shows: '出租前翻新', query: acceptance },
  'p-check-accept-refuse': {
    shows: refusal,
    from: ['p-check-accept-detail', tap('拒绝')],
    query: acceptance,
  },
  'p-decoration-review-list': '1栋2单元1201',
  'p-decoration-detail': { shows: '厨房与卫生间翻新', query: renovation },
  'p-decoration-refuse': { shows: refusal, from: ['p-decoration-detail', tap('拒绝')], query: renovation },
  'p-decoration-prove': {
    shows: '阳台封闭',
    query: data(({ estate }) => find(estate.decorations.applications, 'content', '阳台封闭')),
  },
  'p-decoration-delay-list': '2栋2单元601',
  'p-decoration-delay-detail': { shows: '出租前翻新', query: delay },
  'p-decoration-delay-refuse': {
    shows: refusal,
    from: ['p-decoration-delay-detail', tap('拒绝')],
    query: delay,
  },
  'h-car-manage': '闽D8K520',
  'h-car-register': { shows: '澜湾花园停车场', query: fixed({ initialLetter: '闽D' }) },
  'h-car-payment-records': { shows: '￥80.00', query: fixed({ plateNumber: '闽D8K520' }) },
  'h-car-payment-detail': { shows: '80元/月', query: carPayment },
  'h-car-post-pone': { shows: '产权车位管理费', from: ['h-car-manage', tap('延期')] },
  'h-visit-audit': '何丽丽',
  'h-visit-audit-detail': { shows: '何丽丽', query: visit('何丽丽') },
  'p-visit-check': '何丽丽',
  'p-visit-check-refuse': { shows: refusal, query: visit('赵师傅') },
  'p-visit-check-detail': { shows: '赵师傅', query: visit('赵师傅') },
  'p-tenement-check': '许静怡',
  'p-tenement-check-detail': { shows: '许静怡', query: applicant },
  'p-tenement-check-result': { shows: '审核已通过', query: applicant },
  'p-tenement-author': { shows: '业主标准方案', query: applicant },
  'p-tenement-refuse': { shows: refusal, query: applicant },
  'p-tenement-time-update': {
    shows: '2099-05-05',
    query: fixed({ startTime: '2026-05-06', endTime: '2099-05-05', type: '1' }),
  },
  'p-tenement-refer': '请选择楼栋房屋',
  'p-tenement-refer-detail': { shows: '车辆-闽D5T008', from: ['p-tenement-refer', findResident()] },
  'p-build-select': { shows: '5栋', query: fixed({ k: '2' }) },
  'p-house-select': { shows: '1202', from: ['p-build-select', tap('5栋')], query: fixed({ k: '2' }) },
  'p-tenement-register-list': '苏婉清',
  'p-tenement-register': '请选择楼栋房屋',
  'p-tenement-register-image': {
    shows: '照片用于授权人脸门禁',
    query: fixed({ personId: personNamed('黄雅琴').id }),
  },
  'p-tenement-house-hold': '福建省',
  'p-tenement-register-edit': { shows: '周子涵', from: ['p-tenement-refer', findResident('编辑')] },
  'h-my-house': '3栋1单元602',
  'h-add-house-member': { shows: '1栋2单元1201', query: fixed({ houseId, houseName }) },
  'h-house-rember': { shows: '张浩然', from: ['h-my-house', tap('查看成员')] },
  'h-add-house': { shows: '林晓梅', query: data(() => '林晓梅') },
  'h-build-select': '5栋',
  'h-house-select': { shows: '1202', from: ['h-build-select', tap('5栋')] },
  'h-personal-information': '林晓梅',
  'h-bind-telephone': '139****2011',
  'h-change-telephone-step1': '请输入新的手机号码',
  'h-change-telephone-step2': { shows: '137 1234 5678', query: newPhone },
  'h-account-binding': { shows: '未绑定', from: ['h-personal-information', tap('账号绑定')] },
  'h-wx-binding': { shows: '张浩然', user: 'family', from: ['h-personal-information', bindWeChat] },
  'h-account-cancellation': { shows: '继续注销', query: phoneOf('林晓梅') },
  'p-personal-information': '工程部',
  'p-bind-telephone': '138******75',
  'p-change-telephone-step1': '请输入新的手机号码',
  'p-change-telephone-step2': { shows: '137 1234 5678', query: newPhone },
  'p-account-cancellation': { shows: '继续注销', query: phoneOf('陈建国') },
  'h-order': '￥279.76',
  'h-order-detail': {
    shows: '公摊水电费',
    query: fixed({ billingType: '0', payOrderNo: makeId('payment', 1) }),
  },
  'p-vehicle-query': '新能源车牌',
  'p-vehicle-information': { shows: '周子涵', from: ['p-vehicle-query', findCar('周子涵')] },
  'p-vehicle-delay': { shows: '公共车位月卡', from: ['p-vehicle-query', findCar('去延期')] },
  'p-work-situation': '李志明',
  'p-work-statistics': { shows: /已完成\s*[1-9]/, from: ['p-work-situation', tap('王强')] },
  'p-urged-payment': '2栋2单元601',
  'p-urged-distribution': { shows: '李志明', from: ['p-urged-payment', tap('分配')] },
  'p-urged-detail': { shows: '已分配给王强', query: reminder },
  'p-urged-bills': { shows: '￥299.76', query: reminder },
  'p-release-review': '旧沙发一套',
  'p-release-detail': { shows: '旧沙发一套', query: release },
  'p-release-refuse': { shows: refusal, query: release },
  'p-notice-publish': '请选择发布对象',
  'p-notice-list': '停水检修',
  'p-notice-detail': { shows: '水箱清洗', query: notice },
  'p-notice-choose': { shows: '李志明', query: fixed({ staffList: '[]' }) },
  'h-entrance-face': { shows: '地下车库电梯厅', user: 'family' },
  'h-entrance-zoom': {
    // There is no text to look for, so an image counts once its inline style mentions a width; an
    // image element without such a style does not match.
    shows: screen => screen.locator('.crop-view img[style*=width]'),
    query: fixed({ imagePath: `/cloud/estate${photo('face')}` }),
  },
  'h-entrance-camera': '请将头部正对相框',
  'h-face-protocol': '目的与适用范围',
  'p-address-book': '李志明',
  'p-sale-service': '充电桩售后',
  'p-patrol-detail': { shows: '东门岗亭', query: order('地库巡更', 'orderNo') },
  'p-patrol-device-sign': { shows: '配电房门禁', user: 'staff', query: pointWithDevice('地库巡更') },
  'p-patrol-report-list': '杨帆',
  'p-patrol-report-detail': { shows: '道闸起落正常', query: order('夜间巡更第二班', 'workOrderNo') },
  'p-patrol-execute': { shows: '道闸起落正常', user: 'staff', query: roundPoint('地库巡更') },
  'p-patrol-point-detail': { shows: '道闸起落正常', query: roundPoint('地库巡更第41期') },
  'p-patrol-issue': {
    shows: '不符合要求',
    from: ['p-patrol-point-detail', tap('道闸起落正常')],
    query: roundPoint('地库巡更第41期'),
  },
  'p-patrol-checkrecord': { shows: '不合格', user: 'staff', query: newIssue('地库巡更') },
  'p-inspect-detail': { shows: '东门岗亭', query: order('配电房远程巡检', 'orderNo') },
  'p-inspect-record': { shows: '配电房远程巡检', query: device('2号配电柜') },
  'p-inspect-device-sign': { shows: '配电房门禁', user: 'staff', query: pointWithDevice('配电房远程巡检') },
  'p-inspect-issue': {
    shows: '不符合要求',
    from: ['p-inspect-point-detail', tap('道闸起落正常')],
    query: roundPoint('配电房日巡检'),
  },
  'p-inspect-checkrecord': { shows: '不合格', user: 'staff', query: newIssue('配电房远程巡检') },
  'p-inspect-report-list': '王强',
  'p-inspect-report-detail': { shows: '道闸起落正常', query: order('配电房日巡检', 'workOrderNo') },
  'p-inspect-execute': { shows: '道闸起落正常', user: 'staff', query: roundPoint('配电房远程巡检') },
  'p-inspect-point-detail': { shows: '道闸起落正常', query: roundPoint('配电房日巡检') },
  'h-dock-home': '多云转晴',
  'h-bind-home': '澜湾花园',
  'h-call-rtc': { shows: '1栋门口机', query: call },
  'h-message-notification': '停水检修',
  'h-message-notification-detail': { shows: '水箱清洗', query: notice },
  'h-project-list': '榕荫里',
  'h-area-select': '云帆新城',
  'h-intercom-activate': '张浩然',
  'h-intercom-activate-check': { shows: '张浩然', query: fixed({ houseId, houseName, activate: 'true' }) },
  'h-intercom-activate-record': {
    shows: '暂无空余名额',
    query: fixed({ houseId: houseNamed('3栋1单元602').houseId }),
  },
  'h-monitor-device-list': '南门门口机',
  'h-monitor-device-tx': {
    // Looks for the live mark inside the name, because the name alone already stands in the list
    // that the test starts from.
    shows: screen => screen.locator('.name .live'),
    from: ['h-monitor-device-list', tap('南门门口机')],
  },
}

openEveryPage(
  {
    id: estateApp,
    pages: pageTable,
    // Turns 'a/b/h-order' into 'h-order'. A path without a slash comes back whole, and split gives
    // at least one part, so pop finds something.
    nameOf: path => path.split('/').pop()!,
    // The first check goes by the beginning of the name, so index-my-house is opened by nobody.
    // After that h- means the owner, and the rest, p- and c- alike, falls to the manager; h-order
    // gives 'owner', c-appraise 'manager'. Entries name a user where another one is needed.
    usualUser: name =>
      /^(index|example|component)/.test(name) ? 'nobody' : name.startsWith('h-') ? 'owner' : 'manager',
  },
  openings,
)
