/*
 * Turns a compact table of directories and page names into the application's page list, and names
 * the tabs. The sets of `directory/page` keys must exist before pagesConfig, which looks up each
 * page in them once, while the module loads. The list keeps the order of the table, so a directory
 * that stands in several rows has its pages spread over the list. A key in a set that matches no
 * row raises no error: a page renamed in the table alone silently loses its flags. The access
 * flags only describe who may open a page; nothing here enforces them.
 */
import type { PageSpec } from '@platform/navigation'

/** Directory under pages/ and its pages, in the order in which equal route keys win: the later one. */
const directories: [directory: string, pages: string][] = [
  ['index', 'index'],
  ['scene', 'index log'],
  ['test', 'index videoindex mqtt-test talk-component-demo'],
  ['scene', 'create create-edit'],
  ['user', 'index'],
  ['feedback', 'feedback'],
  [
    'family',
    'family family-setting add-family share-member room-list room-list-movable member-detail transfer-page transfer-result add-member',
  ],
  ['message', 'message message-detail message-setting'],
  [
    'setting',
    'setting user-info account-security choose-avatar relevance-account privacy-policy system-policy about-zanvo change-phone device-manage xd-third xd-tutorial',
  ],
  ['scene-conditions', 'environment timing equipment-status'],
  ['scene-actions', 'equipment-list scene-list send-message delay'],
  ['scene-group-control', 'group-control group-control-type group-control-item group-control-index'],
  ['scene', 'control-curtain control-light'],
  ['detail', 'detail getway-detail concentrator-detail'],
  ['detail', 'talk-detail talk-call'],
  ['more-detail', 'more-detail init-storage device-info device-update device-signal'],
  ['control-association', 'control-association association-device association-switch'],
  ['group-page', 'group-page group-desc group-detail'],
  ['scene', 'lose-effective-scene'],
  [
    'device',
    'scene-switch alarm-management history-record intelligent-linkage setup multifunction-switch count-down-page temperature-panel-page nonIntegrated-cirtain-panel-page breakdown-getway sensor-light',
  ],
  ['device-countdown', 'countdown-edit countdown-index'],
  ['device-delay', 'delay-edit delay-index'],
  ['device-setting', 'setting-edit setting-index setting-switch-log'],
  ['device-timing', 'timing-edit timing-index timing-switch-execute timing-conflict'],
  ['device', 'device-replace'],
  ['doorlock', 'doorlock-log doorlock-member doorlock-password credential-management add-temp-password'],
  ['map-page', 'map-page'],
  ['error-page', 'error-page'],
  ['test', 'product-page add-device'],
  ['app-upload', 'app-upload'],
  ['global-page', 'global-dialog'],
  ['scan-qrcode', 'scan-qrcode qrcode-result'],
  ['center-control', 'cc-device cc-scene cc-gateway cc-switch cc-control'],
  [
    'hw-device',
    'hw-device select-brand intelligent-match match-result study-match model-search hw-match-temp hw-study-temp complate-match',
  ],
  ['detail', 'ipc-detail'],
  ['community', 'community'],
  ['tripartite-platform', 'tripartite-platform trip-plat-account-authorization thrip-plat-statement'],
  ['web-view', 'web-view'],
  ['tripartite-platform', 'thirp-plat-device'],
  ['detail', 'test'],
]

/**
 * Joins the lines with one space and splits them at single spaces, so each line may hold several
 * keys. A line that ends in a space, or two spaces in a row, would put an empty string into the
 * set.
 */
const some = (...lines: string[]) => new Set(lines.join(' ').split(' '))

/**
 * The keys need their directory, because page names repeat: `index/index` and `scene/index` can be
 * pulled down, while `user/index` and `test/index`, which end in the same name, can't.
 */
const withPullDown = some(
  'index/index scene/index scene/log detail/detail detail/getway-detail',
  'detail/concentrator-detail group-page/group-detail detail/talk-call scene/lose-effective-scene community/community',
  'tripartite-platform/tripartite-platform tripartite-platform/trip-plat-account-authorization',
  'tripartite-platform/thrip-plat-statement web-view/web-view',
)

/** Pages that change what belongs to the family: its members who only use it don't get there. */
const forManagers = some(
  'more-detail/more-detail more-detail/init-storage more-detail/device-info more-detail/device-signal',
  'more-detail/device-update',
  'device-setting/setting-index device-setting/setting-edit device/setup device/sensor-light',
  'device/scene-switch device/multifunction-switch device/temperature-panel-page',
  'device/nonIntegrated-cirtain-panel-page device/device-replace device/breakdown-getway',
  'control-association/control-association control-association/association-device',
  'control-association/association-switch group-page/group-page hw-device/hw-device',
  'scene/create scene/create-edit scene/lose-effective-scene scene-group-control/group-control-index',
  'scene-group-control/group-control scene-group-control/group-control-type',
  'scene-group-control/group-control-item doorlock/add-temp-password',
  // Parts of those: they lead back there.
  'device-setting/setting-switch-log',
  'scene-conditions/environment scene-conditions/timing scene-conditions/equipment-status',
  'scene-actions/equipment-list scene-actions/scene-list scene-actions/send-message scene-actions/delay',
  'group-page/group-desc hw-device/select-brand hw-device/intelligent-match hw-device/match-result',
  'hw-device/study-match hw-device/model-search hw-device/hw-match-temp hw-device/hw-study-temp',
  'hw-device/complate-match',
)

/** The same for the family that the query names. The page of that family leads nobody else there. */
const forFamilyManagers = some(
  'family/room-list family/room-list-movable family/add-member family/share-member',
)
/**
 * Kept apart from forFamilyManagers because each set feeds its own flag: `family/transfer-page`
 * gets ownFamily true and manageFamily false. Code that tests manageFamily alone would miss this
 * page.
 */
const forFamilyOwners = some('family/transfer-page')

/** What opens while somebody rings or talks at the door waits beneath. */
const calls = some('detail/talk-call detail/talk-detail')

/**
 * The three flags are independent booleans, but the sets above don't overlap, so a page has at
 * most one of them. For example, `family/room-list` has manageFamily true and the other two false,
 * and `index/index` has none.
 */
export interface HomePageSpec extends PageSpec {
  /** Only who manages the current family may open it. */
  manage: boolean
  /** Only who manages the family in its query may open it. */
  manageFamily: boolean
  /** Only who owns that family may open it. */
  ownFamily: boolean
}

/** Every page of the application. All draw their own header. */
export const pagesConfig: HomePageSpec[] = directories.flatMap(([directory, pages]) =>
  pages.split(' ').map(page => ({
    path: `pages/${directory}/${page}`,
    ownBar: true,
    pullDown: withPullDown.has(`${directory}/${page}`),
    manage: forManagers.has(`${directory}/${page}`),
    manageFamily: forFamilyManagers.has(`${directory}/${page}`),
    ownFamily: forFamilyOwners.has(`${directory}/${page}`),
    staysOnTop: calls.has(`${directory}/${page}`),
  })),
)

/**
 * One icon name stands for two pictures: 'scene' gives scene-normal.png and scene-active.png under
 * /static/tabbar/. A new tab needs both files.
 */
const tab = (path: string, text: string, icon: string) => ({
  path,
  text,
  icon: `/static/tabbar/${icon}-normal.png`,
  activeIcon: `/static/tabbar/${icon}-active.png`,
})

/**
 * The paths are written without a leading slash, in the form that pagesConfig builds, and each one
 * has its entry there. They are plain strings, so moving a tab's page in the table means changing
 * it here by hand.
 */
export const tabBar = [
  tab('pages/index/index', '首页', 'index'),
  tab('pages/scene/index', '场景', 'scene'),
  tab('pages/community/community', '社区', 'community'),
  tab('pages/user/index', '我的', 'user'),
]

/**
 * These three begin with a slash, unlike the `path` values in tabBar and pagesConfig. A direct
 * comparison with those never matches: '/pages/index/index' is not 'pages/index/index'. They
 * repeat the tab paths rather than derive from them, so both must change together.
 */
export const homeTab = '/pages/index/index'
export const sceneTab = '/pages/scene/index'
export const userTab = '/pages/user/index'
