/*
 * Supplies what is needed to open the home application's pages one by one and recognise each. The
 * table maps a route to what the page shows, the query it needs, the page and taps that lead to
 * it, and any change to the world beforehand. Queries are functions of `local`, because ids exist
 * only in the world of a running test, while the table is built when the module loads. The hook
 * fills gaps in that world before each test. At the end `openEveryPage` receives the application's
 * page list together with the table.
 */
import type { Page } from '@playwright/test'
import type { DeviceTaskRecord } from '@home/api/task'
import { credentialTypes } from '@home/pages/doorlock/credentials'
import { pagesConfig } from '@home/router/pages'
import { tellMembers } from '../../local/home/members'
import type { Local } from '../../local/server'
import { openEveryPage, type Opening } from '../every-page'
import { expect, homeApp, shown, test } from '../fixtures'
import { button } from './steps'

/**
 * Taken from the shared type, so the helpers below keep to what an opening accepts.
 */
type Query = NonNullable<Opening['query']>

/**
 * The `!` hides a missing device from the compiler: a misspelt name fails only when `deviceId` is
 * read from it.
 */
const deviceOf = (local: Local, name: string) => local.home.world.device(name)!
const idOf = (local: Local, name: string) => deviceOf(local, name).deviceId
/**
 * The first family is the one meant throughout, also where a page is given a `spaceId`.
 */
const familyOf = (local: Local) => local.home.world.families[0]!

/** What some pages show, and a new world doesn't have. */
test.beforeEach(({ local }) => {
  // Registered for this file, so it also runs before the tests that `openEveryPage` declares at
  // the end.
  const { world, tasks } = local.home
  world.assistantUsers.add('owner')
  const { id: sceneId, name: sceneName, spaceId } = world.scenes[0]!
  // The log page is expected to show 回家 as carried out, so the first scene of the world must bear
  // that name. The same scene serves the edit page through `scene`.
  world.sceneRuns.push({
    spaceId,
    sceneId,
    sceneName,
    executeState: 'success',
    createTime: 1e12,
    by: 'cloud',
  })
  // The password page looks for this name, and the entry must be of the temporary kind. The lock
  // is reached by its device id and must already have a record in `locks`.
  world.locks[idOf(local, '入户门锁')]!.passwords.push({
    id: world.newId(),
    passwordName: '保姆',
    passwordType: credentialTypes.temporary,
  })
  // The common part of the three tasks below. Each is stored as a new object spread from it, so
  // what one overrides doesn't reach the others.
  const switchOff: DeviceTaskRecord = {
    deviceType: 'device',
    deviceId: idOf(local, '客厅开关'),
    typeForTime: 'delay',
    taskType: 'time',
    modType: 'once',
    onceAction: [{ dpidKey: 1, dpidValue: false, dpidName: '开关1' }],
  }
  // 90 seconds is what the list shows as 01分30秒 and the edit page as 01:30.
  tasks.store({ ...switchOff, delayTime: 90 })
  // Saved again, it collides with the other.
  tasks.store({ ...switchOff, delayTime: 300, taskStatus: 'off' })
  // The type is overridden here, so this is a task at a clock time and not a delay. The pages show
  // it as 06:45, without the seconds.
  tasks.store({ ...switchOff, typeForTime: 'time', onceTime: '06:45:00', taskStatus: 'off' })
})

/**
 * Gives back a function and not a query, so that the id is looked up in the world of the test that
 * opens the page. `more` is spread last and would win over `deviceId`.
 */
const device =
  (name: string, more = {}): Query =>
  local => ({ deviceId: idOf(local, name), ...more })

/** For the pages that a device's panel leads to. */
const feature =
  (name: string): Query =>
  local => ({ from: 'detail', deviceId: idOf(local, name), categoryCode: deviceOf(local, name).categoryCode })

const lamp = feature('客厅开关')
const lock = device('入户门锁')
const centralScreen = device('客厅中控屏')
/**
 * A switch on the central screen needs two ids: its own and, as `pDeviceId`, that of the screen it
 * belongs to.
 */
const screenSwitch: Query = local => ({
  deviceId: idOf(local, '中控屏开关'),
  pDeviceId: idOf(local, '客厅中控屏'),
})
/**
 * Here the screen alone is named, because the page lists thermostats and isn't opened for one of
 * them.
 */
const screenThermostats: Query = local => ({ pDeviceId: idOf(local, '客厅中控屏') })
const call = device('推拉门锁', { strRoomId: '1001', expirationTime: '9999999999999' })
/**
 * The pages for pairing a remote control share the device and the kind of appliance. `from` tells
 * them which page came before, and `more` adds what that page would have handed on.
 */
const pairing = (from: string, more = {}) =>
  device('红外遥控器', { type: '2', typeName: '电视', from, ...more })
const group: Query = local => ({ virtualGroupId: local.home.world.groups[0]!.deviceId })
const family: Query = local => ({ spaceId: familyOf(local).spaceId })
const familyPlace: Query = local => ({ ...family(local), from: 'family-setting' })
/**
 * The second member, not the first: the first is the one told of the transfer in `transferFamily`.
 */
const member: Query = local => ({ ...family(local), memberId: familyOf(local).members[1]!.memberId })
const scene: Query = local => ({ type: '1', op: 'batch', sceneId: local.home.world.scenes[0]!.id })
const sceneItem: Query = () => ({ type: '0', op: 'auto', isZigbee: '' })
/**
 * The gateway to be added has no device id yet, so the page gets product codes instead.
 */
const newGateway: Query = () => ({ categoryCode: 'GW00', customerCode: '0ZV', productId: '0ZVGW0000103' })
const platform: Query = () => ({ type: 'yi-hui-jia' })
/**
 * Found by its subject, so the order of the notifications doesn't matter; the text expected on the
 * page belongs to this one.
 */
const message: Query = local => ({
  notifyId: local.home.world.notifications.find(({ subject }) => subject === '漏水告警')!.notifyId,
  type: '告警',
  tab: 'all',
})

/** Taps these texts, or the buttons of these names. */
async function tapThrough(page: Page, names: string[]) {
  // The names are tapped strictly in turn, and each tap waits for its element, which may appear
  // only after the one before. `first` is needed because a text and a button of the same name can
  // both match.
  for (const name of names)
    await shown(page).getByText(name, { exact: true }).or(button(page, name)).first().tap()
}

/**
 * An opener together with the taps that lead on from it. For example, `timers('06:45', '执行开关')`
 * starts at the list of timers, opens the one for 06:45 and goes on to its switches.
 */
const via = (opener: string, ...taps: string[]): Opening['from'] => [opener, page => tapThrough(page, taps)]

/** From the scene tab, once it knows the family. */
const scenes = (...taps: string[]): Opening['from'] => [
  'pages/scene/index',
  async page => {
    // Tapping before this scene is listed could start a control page without a family.
    await page.getByText('开门亮灯').waitFor()
    await tapThrough(page, taps)
  },
]
const panel = (...taps: string[]) => via('pages/detail/detail', ...taps)
const timers = (...taps: string[]) => via('pages/device-timing/timing-index', ...taps)
const delays = (...taps: string[]) => via('pages/device-delay/delay-index', ...taps)
/**
 * The entries using this pass a `query` too, since the opener itself needs the device.
 */
const association = (...taps: string[]) => via('pages/control-association/control-association', ...taps)

/** The cloud tells the user, once the application listens, that the family is theirs. */
async function transferFamily(_page: Page, local: Local) {
  const { world } = local.home
  // The topics of all clients are joined into one text, so a part of a topic is enough and its
  // full form need not be known here.
  await expect
    .poll(() => [...world.subscriptions.values()].flatMap(topics => [...topics]).join(), { intervals: [20] })
    .toContain('/transfer/space')
  // Only the first member gets the news, and the dialog must name the first family.
  tellMembers(world, [familyOf(local).members[0]!], 'transfer', familyOf(local))
}

/**
 * Changes the world for one page and hands back the function that undoes it.
 */
function newVersion({ home: { world } }: Local) {
  const { versions } = world
  // A new object is put in place and the old one left untouched, so undoing is a plain
  // reassignment. 9.0.0 is above the 1.0.0 that the settings page shows, so an update is due.
  world.versions = { ...versions, 1: { versionCode: '9.0.0', description: '首页加载更快' } }
  return () => (world.versions = versions)
}

/**
 * A linked family would have no need to log in, so the link is cut to make the login page appear.
 * The returned function restores it.
 */
function unlinkedPlatform(local: Local) {
  const { platformFamilies } = local.home.world
  platformFamilies.delete(familyOf(local).spaceId)
  return () => platformFamilies.add(familyOf(local).spaceId)
}

/**
 * A bare string stands for an opening that needs only `shows`. That may also be a pattern, or a
 * function of the screen where a locator is called for. Each text should belong to its own page,
 * or an opener still on screen could be taken for it.
 */
const openings: Record<string, string | Opening> = {
  'pages/index/index': '客厅开关',
  'pages/scene/index': '开门亮灯',
  'pages/scene/log': '回家，执行成功',
  'pages/test/index': '局域网搜索设备',
  'pages/test/videoindex': '云台控制',
  'pages/test/mqtt-test': '状态: 未连接',
  'pages/test/talk-component-demo': '请先初始化组件',
  'pages/scene/create': '一键执行',
  'pages/scene/create-edit': { shows: '主灯亮度:80', query: scene },
  'pages/user/index': { shows: /林晓\s+[1-9]\d*个设备/ },
  'pages/feedback/feedback': '设备故障',
  'pages/family/family': '父母家',
  'pages/family/family-setting': { shows: '周宁', query: family },
  'pages/family/add-family': '添加其他房间',
  'pages/family/share-member': { shows: '请输入手机号码', query: family },
  'pages/family/room-list': { shows: '阳台', query: family },
  'pages/family/room-list-movable': { shows: '阳台', query: family },
  'pages/family/member-detail': { shows: '13800000002', query: member },
  'pages/family/transfer-page': { shows: '可将该家庭转移至另一个用户', query: family },
  'pages/family/transfer-result': { shows: '家庭转移成功', query: () => ({ result: '1' }) },
  'pages/family/add-member': { shows: '家庭角色', query: family },
  'pages/message/message': '阳台检测到漏水',
  'pages/message/message-detail': { shows: '阳台检测到漏水', query: message },
  'pages/message/message-setting': '仅通过系统通知推送',
  'pages/setting/setting': '1.0.0(开发)',
  'pages/setting/user-info': '林晓',
  'pages/setting/account-security': '13800000001',
  'pages/setting/choose-avatar': '中年/女',
  'pages/setting/relevance-account': { shows: /QQ账号\s+已绑定/ },
  'pages/setting/privacy-policy': '用户协议',
  'pages/setting/system-policy': '已允许',
  'pages/setting/about-zanvo': '粤ICP备00000000号',
  'pages/setting/change-phone': '13800000001',
  'pages/setting/device-manage': 'Tablet 8',
  'pages/setting/xd-third': '技能已连接',
  'pages/setting/xd-tutorial': { shows: screen => screen.getByAltText('教程') },
  'pages/scene-conditions/environment': { shows: 'PM2.5', query: sceneItem },
  'pages/scene-conditions/timing': { shows: '仅限一次', query: sceneItem },
  'pages/scene-conditions/equipment-status': { shows: '入户门磁', query: sceneItem },
  'pages/scene-actions/equipment-list': { shows: '客厅调光灯', query: sceneItem },
  'pages/scene-actions/scene-list': { shows: "选择'自动化'", query: sceneItem },
  'pages/scene-actions/send-message': { shows: '暂未开发', query: sceneItem },
  'pages/scene-actions/delay': { shows: '59 秒', query: sceneItem },
  'pages/scene-group-control/group-control': '调温调光',
  'pages/scene-group-control/group-control-type': {
    shows: '主卧窗帘电机',
    // The group type decides which devices are offered, hence a curtain motor is expected.
    query: () => ({ groupType: 'curtain' }),
  },
  'pages/scene-group-control/group-control-item': {
    shows: '开关3',
    query: device('客厅开关', { groupType: 'switch' }),
  },
  'pages/scene-group-control/group-control-index': { shows: '开关面板2', from: scenes('全屋灯光') },
  'pages/scene/control-curtain': { shows: '暂停', from: scenes('控制全屋窗帘') },
  'pages/scene/control-light': { shows: '冷暖值', from: scenes('控制灯光氛围') },
  'pages/detail/detail': { shows: /开关1\s+已开启/, query: device('客厅开关') },
  'pages/detail/getway-detail': { shows: '客厅调光灯', query: device('多模网关') },
  'pages/detail/concentrator-detail': { shows: '次卧地暖', query: device('温控集中器') },
  'pages/detail/talk-detail': { shows: '开锁', query: call },
  'pages/detail/talk-call': { shows: '接听', query: call },
  'pages/more-detail/more-detail': { shows: '客厅开关', query: device('客厅开关') },
  'pages/more-detail/init-storage': { shows: '初始化存储介质中', query: device('门口摄像机') },
  'pages/more-detail/device-info': { shows: /Mac地址\s+uuid-/, query: device('客厅开关') },
  'pages/more-detail/device-update': { shows: '1.0.3', query: device('多模网关') },
  'pages/more-detail/device-signal': { shows: '多模网关', query: device('客厅开关') },
  'pages/control-association/control-association': { shows: '多控组1', query: device('客厅开关') },
  'pages/control-association/association-device': {
    shows: '开关面板2',
    query: device('客厅开关'),
    from: association('关联开关'),
  },
  'pages/control-association/association-switch': {
    shows: '开关3',
    query: device('客厅开关'),
    from: association('关联开关', '中控屏开关'),
  },
  'pages/group-page/group-page': { shows: '开关面板2', query: group },
  'pages/group-page/group-desc': { shows: '同时调节灯的颜色', query: group },
  'pages/group-page/group-detail': { shows: /开关1\s+已开启/, query: group },
  'pages/scene/lose-effective-scene': '夏夜',
  'pages/device/scene-switch': { shows: '回家', query: device('玄关场景面板'), from: panel('按键1') },
  'pages/device/alarm-management': { shows: '低电量提醒', query: feature('入户门磁') },
  'pages/device/history-record': { shows: '门窗打开', query: feature('入户门磁') },
  'pages/device/intelligent-linkage': { shows: '开门亮灯', query: feature('入户门磁') },
  'pages/device/setup': { shows: /反应范围（米）\s+4/, query: feature('书房存在感应') },
  'pages/device/multifunction-switch': {
    shows: /名称\s+开关1/,
    query: device('主卧多功能面板'),
    from: panel('已开启'),
  },
  // No page opens it, and so none hands it a countdown to show.
  'pages/device/count-down-page': {
    // Sought as a heading, so the same word elsewhere on the page doesn't count.
    shows: screen => screen.getByRole('heading', { name: '倒计时' }),
    query: device('客厅空调'),
  },
  'pages/device/temperature-panel-page': {
    shows: '空调面板2',
    query: device('温控集中器'),
    from: via('pages/detail/concentrator-detail', '空调温控面板'),
  },
  'pages/device/nonIntegrated-cirtain-panel-page': {
    shows: '左窗帘',
    query: device('主卧双路窗帘', { dpId: '1' }),
  },
  'pages/device/breakdown-getway': { shows: '只可替换同个家庭内的故障网关', query: device('多模网关') },
  'pages/device/sensor-light': { shows: '无人延时关闭时间', query: device('主卧存在运动传感器') },
  'pages/device-countdown/countdown-edit': {
    shows: '请设置延时关灯时间',
    query: lamp,
    from: via('pages/device-countdown/countdown-index', '开关1'),
  },
  'pages/device-countdown/countdown-index': { shows: '开关3', query: lamp },
  'pages/device-delay/delay-edit': { shows: '01:30', query: lamp, from: delays('01分30秒') },
  'pages/device-delay/delay-index': { shows: '01分30秒', query: lamp },
  'pages/device-setting/setting-edit': {
    shows: '开关3',
    query: lamp,
    from: via('pages/device-setting/setting-index', '上电状态设置', '单个设置'),
  },
  'pages/device-setting/setting-index': { shows: '所有开关(断电)', query: lamp },
  'pages/device-setting/setting-switch-log': { shows: '插座开', query: feature('厨房插座') },
  'pages/device-timing/timing-edit': { shows: '06:45', query: lamp, from: timers('06:45') },
  'pages/device-timing/timing-index': { shows: '06:45', query: lamp },
  'pages/device-timing/timing-switch-execute': {
    shows: '开关3',
    query: lamp,
    from: timers('06:45', '执行开关'),
  },
  'pages/device-timing/timing-conflict': {
    shows: '延时 重复',
    query: lamp,
    from: delays('05分00秒', '确认'),
  },
  'pages/device/device-replace': { shows: '请选择旧设备', query: device('厨房插座') },
  'pages/doorlock/doorlock-log': { shows: '多次开锁失败', query: lock },
  'pages/doorlock/doorlock-member': { shows: '林奶奶', query: lock },
  'pages/doorlock/doorlock-password': { shows: '保姆', query: device('入户门锁', { from: 'add' }) },
  'pages/doorlock/credential-management': { shows: '林晓右手', query: lock },
  'pages/doorlock/add-temp-password': { shows: '随机生成', query: lock },
  'pages/map-page/map-page': { shows: '广东省深圳市', query: familyPlace },
  'pages/error-page/error-page': '网络加载失败了',
  'pages/test/product-page': '水浸探测器',
  'pages/test/add-device': { shows: '1、上电', query: newGateway },
  'pages/app-upload/app-upload': {
    // There are no taps: opening the user page while a newer version exists must lead here by
    // itself. The text is the description set in `newVersion`.
    shows: screen => screen.getByText('首页加载更快'),
    given: newVersion,
    from: ['pages/user/index'],
  },
  'pages/global-page/global-dialog': {
    // Nothing is tapped here either; the message sent by `transferFamily` has to raise the dialog.
    shows: screen => screen.getByText('林家家庭 已转移给您'),
    from: ['pages/user/index', transferFamily],
  },
  'pages/scan-qrcode/scan-qrcode': '手电筒',
  'pages/scan-qrcode/qrcode-result': {
    shows: '正在尝试登录“中控屏”',
    // Passes directly what a scanned code would supply, so no camera is needed.
    query: () => ({ sn: 'SCREEN1', bindCode: '2468' }),
  },
  'pages/center-control/cc-device': { shows: '客厅调光灯', query: centralScreen },
  'pages/center-control/cc-scene': { shows: '离家', query: centralScreen },
  'pages/center-control/cc-gateway': { shows: '中控屏空调温控器', query: centralScreen },
  'pages/center-control/cc-switch': { shows: /开关1\s+已开启/, query: screenSwitch },
  'pages/center-control/cc-control': { shows: '中控屏地暖温控器', query: screenThermostats },
  'pages/hw-device/hw-device': { shows: '投影仪', query: device('红外遥控器') },
  'pages/hw-device/select-brand': { shows: '安禾', query: pairing('hw-device') },
  'pages/hw-device/intelligent-match': { shows: '开始匹配', query: pairing('hw-device') },
  'pages/hw-device/match-result': {
    shows: '白桦 201',
    query: pairing('model-search', { modelName: '白桦' }),
  },
  'pages/hw-device/study-match': {
    // A placeholder isn't text of the page, so it takes a locator of its own.
    shows: screen => screen.getByPlaceholder('请输入遥控器型号'),
    query: pairing('hw-device'),
  },
  'pages/hw-device/model-search': { shows: '请输入您要查找的型号', query: pairing('hw-device') },
  'pages/hw-device/hw-match-temp': { shows: '音量', query: pairing('select-brand', { typeId: '1' }) },
  'pages/hw-device/hw-study-temp': {
    shows: '音量',
    query: pairing('study-match', { skfid: '2-1', studyName: '白桦-201' }),
  },
  'pages/hw-device/complate-match': {
    shows: '暂无匹配码库',
    query: pairing('hw-match-temp', { result: '0' }),
  },
  'pages/detail/ipc-detail': { shows: 'live', query: device('门口摄像机') },
  // Its tab opens another application; the page itself is only a spacer.
  'pages/community/community': { shows: screen => screen.locator('.page-body div[style*="height"]').last() },
  'pages/tripartite-platform/tripartite-platform': '已绑定账号平台',
  'pages/tripartite-platform/trip-plat-account-authorization': { shows: '我已阅读并同意', query: platform },
  'pages/tripartite-platform/thrip-plat-statement': { shows: '设备MAC地址', query: platform },
  'pages/web-view/web-view': {
    // The login button lies inside the embedded frame, where a search of the page itself doesn't
    // reach. The taps run from the scene tab through the user's platforms and the consent box to
    // the authorisation.
    shows: screen => screen.frameLocator('iframe').getByRole('button', { name: '登录并授权' }),
    given: unlinkedPlatform,
    from: scenes('我的', '连接三方平台', '易慧家', '我已阅读并同意', '账号授权'),
  },
  'pages/tripartite-platform/thirp-plat-device': { shows: '阳台推窗器', query: platform },
  // It asks a service that doesn’t exist, and goes on with values of its own.
  'pages/detail/test': { shows: '数据刷新完成', provokes: /404.*\/api\/device\/status$/ },
}

// Comes after the table and the helpers, which are constants and can't be used before they are
// set. Pages go by their route, and the usual user is the owner, the same one the hook adds to the
// assistant's users.
openEveryPage({ id: homeApp, pages: pagesConfig, nameOf: path => path, usualUser: () => 'owner' }, openings)
