/*
 * Holds the application's pages as nested tables and flattens them into one list of page specs.
 * The tables give folder, key and title; `pagesOf` joins them into paths and adds the header, back
 * button and stacking flags, which hang on the key or the folder. `pageTable` puts the main pages
 * first and then the features in the order written. The router looks pages up by key alone, so a
 * key must be unique across all features, even where folder names and titles repeat.
 */
import type { PageSpec } from '@platform/navigation'

/** Folder → router key of each page in it → title. */
type Folders = Record<string, Record<string, string>>

/**
 * Folders here are complete from the application's root, so `pagesOf` gets no root for them:
 * 'pages/index' with the key 'index-patrol' gives 'pages/index/index-patrol'. In `subPackages` the
 * folders are relative to their feature instead. The folder name 'pages/index' also matters to
 * `pagesOf`, which takes the back button from its pages; renaming the folder here alone would
 * bring the buttons back and break the paths. An empty title is allowed and is handed on as it
 * stands. A new entry needs a `.vue` file at the same path, which the router test checks.
 */
const mainPages: Folders = {
  'pages/index': {
    index: '',
    'index-order-repair': '工单流转入口',
    'index-device-work': '设备台账入口',
    'index-device-maintain': '',
    'index-device-repair': '设备设施入口',
    'index-decoration': '装修入口',
    'index-auth-register': '认证登记入口',
    'index-my-house': '房屋相关模块',
    'index-property-service': '物业服务相关模块',
    'index-device-inspection': '设备巡检入口',
    'index-patrol': '巡更入口',
    'index-inspect': '巡检入口',
    'index-visit-check': '访客审核入口',
    'index-smart-home': '家居融合菜单入口',
  },
  'pages/example': {
    example: '示例页面',
    'component-example': '',
  },
}

/** Root folder of each feature → its pages. */
export const subPackages: Record<string, Folders> = {
  'pages/sub-repair': {
    'pages/common/repair-appraise': {
      'c-repair-appraise': '评价',
    },
    'pages/common/repair-select-staff': {
      'c-repair-select-staff': '派单',
    },
    'pages/home/repair-list': {
      'h-repair-list': '我的报事',
    },
    'pages/home': {
      'h-repair': '业主报修',
      'h-repair-register': '报事',
      'h-repair-detail': '报事',
    },
    'pages/property': {
      'p-repair': '物业报修',
      'p-repair-detail': '报事',
      'p-repair-transfer-order': '转单',
      'p-repair-putup': '挂起',
      'p-repair-register': '报事',
      'p-repair-history-list': '选择历史工单',
      'p-repair-finish-feedback': '完工反馈',
      'p-repair-list': '我的报事',
      'p-repair-work': '工单工作台',
    },
    'pages/common': {
      'c-repair-detail': '报修详情',
    },
  },
  'pages/sub-devicework': {
    'pages/property': {
      'p-devicework-info': '设备详情',
      'p-devicework-ledger': '设备台账',
      'p-devicework-house': '设施空间详情',
      'p-device-work-qrcode': '',
    },
  },
  'pages/sub-inspection': {
    'pages/property': {
      'p-local-inspection': '现场巡检',
      'p-local-inspection-detail': '巡检工单详情',
      'p-point-inspection-detail': '巡检点位详情',
      'p-inspection-checkrecord': '巡检问题记录',
      'p-inspection-issue': '巡检问题列表',
      'p-inspection-report': '现场巡检报告',
      'p-one-key-inspection': '一键巡检',
      'p-inspection-select-org': '切换组织',
      'p-remote-inspection': '远程巡检',
      'p-remote-inspection-history': '我的历史远程巡检',
      'p-remote-inspection-execute': '远程巡检',
      'p-remote-inspection-dashboard': '远程巡检看板',
      'p-remote-inspection-detail': '项目远程巡检详情',
      'p-inspection-site-report': '现场巡检报告',
      'p-inspection-long-site-report': '远程巡检报告',
      'p-inspection-transfer-order': '转单',
      'p-inspection-putup': '挂起',
    },
    'pages/common/repair-select-staff': {
      'c-inspection-select-staff': '派单',
    },
  },
  'pages/sub-maintain': {
    'pages/property': {
      'p-perform-maintain': '执行保养',
      'p-perform-maintain-detail': '执行保养',
      'p-device-maintain-detail': '保养工单详情',
      'p-maintain-record': '保养记录',
      'p-maintain-transfer-order': '转单',
      'p-maintain-putup': '挂起',
    },
    'pages/common/maintain-select-staff': {
      'c-maintain-select-staff': '派单',
    },
  },
  'pages/sub-devicerepair': {
    'pages/property': {
      'p-device-repair-detail': '设备设施报事详情',
      'p-device-repair-transfer-order': '转单',
      'p-device-repair-putup': '挂起',
      'p-device-repair-finish-feedback': '完工反馈',
    },
    'pages/common/repair-select-staff': {
      'c-device-repair-select-staff': '派单',
    },
    'pages/common/repair-appraise': {
      'c-device-repair-appraise': '评价',
    },
  },
  'pages/sub-decoration': {
    'pages/apply/home': {
      'h-decoration-apply': '装修申请',
      'h-decoration-list': '装修申请',
      'h-decoration-detail': '装修申请',
    },
    'pages/delay/home': {
      'h-decoration-delay-detail': '延期详情',
    },
  },
  'pages/sub-property-service': {
    'pages/home/complain': {
      'h-complain-list': '投诉',
      'h-complain-detail': '投诉详情',
      'h-complain-register': '投诉登记',
    },
    'pages/common': {
      'c-appraise': '评分',
    },
    'pages/property/complain': {
      'p-complain-list': '投诉处理',
      'p-complain-detail': '投诉详情',
      'p-complain-assign': '派单',
      'p-complain-complete': '完成',
    },
    'pages/property/repair': {
      'p-old-repair-detail': '报修详情',
    },
    'pages/property/work': {
      'p-work-record': '工作记录',
      'p-work-record-list': '工作记录',
    },
  },
  'pages/sub-auth-register': {
    'pages/article/home': {
      'h-article-release-list': '物品放行',
      'h-article-release-detail': '凭证详情',
      'h-article-release-apply': '物品放行',
    },
    'pages/car/property': {
      'p-car-audit-list': '车辆审核',
      'p-car-audit-detail': '车辆信息',
      'p-car-audit-refuse': '填写原因',
      'p-car-register': '车辆登记',
    },
    'pages/visitor/home': {
      'h-visitor-invitation-list': '访客邀约',
      'h-visitor-invitation-detail': '访客详情',
      'h-visitor-invitation-register': '访客登记',
      'h-visitor-invitation-add-person': '随行人员',
      'h-visitor-qrcode': '通行二维码',
    },
    'pages/visitor/common': {
      'c-face-protocol': '用户协议',
    },
  },
  'pages/sub-common': {
    'pages/scan': {
      'c-scan-qrcode': '',
    },
    'pages/order': {
      'c-transfer-order-staff-select': '转交人',
    },
  },
  'pages/sub-check': {
    'pages/home': {
      'h-check-accept-list': '验收申请',
      'h-check-accept-detail': '验收申请',
      'h-check-accept-register': '验收申请',
    },
    'pages/property': {
      'p-check-accept-list': '验收审核',
      'p-check-accept-detail': '验收审核',
      'p-check-accept-refuse': '验收审核',
    },
  },
  'pages/sub-decoration-review': {
    'pages/property': {
      'p-decoration-review-list': '装修审核',
      'p-decoration-detail': '装修审核',
      'p-decoration-refuse': '装修审核',
      'p-decoration-prove': '开工证明',
    },
  },
  'pages/sub-decoration-delay': {
    'pages/property': {
      'p-decoration-delay-list': '延期审核',
      'p-decoration-delay-detail': '延期审核',
      'p-decoration-delay-refuse': '延期审核',
    },
  },
  'pages/sub-approve': {
    'h-car-manage': {
      'h-car-manage': '车辆信息',
      'h-car-register': '车辆认证',
      'h-car-payment-records': '缴费记录',
      'h-car-payment-detail': '明细',
      'h-car-post-pone': '车辆延期',
    },
  },
  'pages/sub-visit-audit': {
    'pages/home': {
      'h-visit-audit': '来访审核',
      'h-visit-audit-detail': '访客详情',
    },
  },
  'pages/sub-visit-check': {
    'pages/property': {
      'p-visit-check': '访客审核',
      'p-visit-check-refuse': '拒绝原因',
      'p-visit-check-detail': '访客详情',
    },
  },
  'pages/sub-tenement-check': {
    'pages/property': {
      'p-tenement-check': '住户审核',
      'p-tenement-check-detail': '住户信息',
      'p-tenement-check-result': '审核结果',
      'p-tenement-author': '快速授权',
      'p-tenement-refuse': '拒绝原因',
      'p-tenement-time-update': '权限有效期修改',
    },
  },
  'pages/sub-tenement-refer': {
    'pages/property': {
      'p-tenement-refer': '住户查询',
      'p-tenement-refer-detail': '住户查询',
      'p-build-select': '楼栋选择',
      'p-house-select': '房屋选择',
    },
  },
  'pages/sub-tenement-register': {
    'pages/property': {
      'p-tenement-register-list': '住户登记',
      'p-tenement-register': '登记',
      'p-tenement-register-image': '登记',
      'p-tenement-house-hold': '',
      'p-tenement-register-edit': '编辑',
    },
  },
  'pages/sub-my-house': {
    'pages/home': {
      'h-my-house': '我的房屋',
      'h-add-house-member': '添加房屋成员',
      'h-house-rember': '房屋成员',
      'h-add-house': '添加房屋',
      'h-build-select': '楼栋选择',
      'h-house-select': '房屋选择',
    },
  },
  'pages/sub-personal-information': {
    'pages/home': {
      'h-personal-information': '个人信息',
      'h-bind-telephone': '绑定手机号',
      'h-change-telephone-step1': '更换手机号',
      'h-change-telephone-step2': '更换手机号',
      'h-account-binding': '第三方账号绑定',
      'h-wx-binding': '绑定微信',
      'h-account-cancellation': '账号注销',
    },
    'pages/property': {
      'p-personal-information': '个人信息',
      'p-bind-telephone': '绑定手机号',
      'p-change-telephone-step1': '更换手机号',
      'p-change-telephone-step2': '更换手机号',
      'p-account-cancellation': '账号注销',
    },
  },
  'pages/sub-order': {
    'pages/home': {
      'h-order': '我的订单',
      'h-order-detail': '明细',
    },
  },
  'pages/sub-vehicle-query': {
    'pages/property': {
      'p-vehicle-query': '车辆查询',
      'p-vehicle-information': '详细信息',
      'p-vehicle-delay': '车辆延期',
    },
  },
  'pages/sub-work-situation': {
    'pages/property': {
      'p-work-situation': '工作情况',
      'p-work-statistics': '工作情况',
    },
  },
  'pages/sub-urged-payment': {
    'pages/property': {
      'p-urged-payment': '催缴任务',
      'p-urged-distribution': '分配',
      'p-urged-detail': '催缴详情',
      'p-urged-bills': '费用明细',
    },
  },
  'pages/sub-release-review': {
    'pages/property': {
      'p-release-review': '放行审核',
      'p-release-detail': '审核详情',
      'p-release-refuse': '拒绝原因',
    },
  },
  'pages/sub-notice-publish': {
    'pages/property': {
      'p-notice-publish': '发布通知',
      'p-notice-list': '发布通知',
      'p-notice-detail': '通知详情',
      'p-notice-choose': '选择员工',
    },
  },
  'pages/sub-entrance-face': {
    'pages/home': {
      'h-entrance-face': '门禁人脸',
      'h-entrance-zoom': '',
      'h-entrance-camera': '',
      'h-face-protocol': '用户协议',
    },
  },
  'pages/sub-address-book': {
    'pages/property': {
      'p-address-book': '通讯录',
    },
  },
  'pages/sub-my-sale-service': {
    'pages/property': {
      'p-sale-service': '售后服务',
    },
  },
  'pages/sub-patrol': {
    'pages/property': {
      'p-patrol-detail': '巡更工单详情',
      'p-patrol-device-sign': '设备签到',
      'p-patrol-report-list': '巡更报告',
      'p-patrol-report-detail': '巡更报告',
      'p-patrol-execute': '巡更',
      'p-patrol-point-detail': '点位巡更详情',
      'p-patrol-issue': '巡更问题列表',
      'p-patrol-checkrecord': '巡更问题记录',
    },
  },
  'pages/sub-inspect': {
    'pages/property': {
      'p-inspect-detail': '巡检工单详情',
      'p-inspect-record': '巡检记录',
      'p-inspect-device-sign': '设备签到',
      'p-inspect-issue': '巡检问题列表',
      'p-inspect-checkrecord': '巡检问题记录',
      'p-inspect-report-list': '现场巡检报告',
      'p-inspect-report-detail': '现场巡检报告',
      'p-inspect-execute': '巡检',
      'p-inspect-point-detail': '点位巡检详情',
    },
  },
  'pages/sub-dock-home': {
    'pages/home': {
      'h-dock-home': '',
      'h-bind-home': '绑定房屋',
      'h-call-rtc': '',
      'h-message-notification': '消息通知',
      'h-message-notification-detail': '消息详情',
      'h-project-list': '我的小区',
      'h-area-select': '地区选择',
      'h-intercom-activate': '对讲开通',
      'h-intercom-activate-check': '申请名额',
      'h-intercom-activate-record': '申请记录',
      'h-monitor-device-list': '门禁监控',
      'h-monitor-device-tx': '门禁监控',
    },
  },
}

/** These pages draw their own header. */
export const ownBar = new Set([
  'p-device-work-qrcode',
  'p-local-inspection-detail',
  'p-inspection-site-report',
  'p-inspection-long-site-report',
  'p-device-maintain-detail',
  'c-scan-qrcode',
  'p-tenement-refer',
  'h-entrance-camera',
  'p-patrol-report-detail',
  'p-inspect-report-detail',
  'h-dock-home',
  'h-bind-home',
  'h-call-rtc',
  'h-message-notification',
])

/**
 * Turns one table of folders into page specs. `root` must end in a slash, because none is put
 * between it and the folder: 'pages/sub-urged-payment/' with 'pages/property' and 'p-urged-bills'
 * gives 'pages/sub-urged-payment/pages/property/p-urged-bills'. The root is what keeps equal
 * folders apart: 'pages/common/repair-select-staff' occurs in the repair, inspection and device
 * repair features, each time with a different key. The paths carry no leading slash.
 */
function pagesOf(folders: Folders, root = ''): PageSpec[] {
  // `flatMap` joins the page arrays of the folders into one, and `Object.entries` keeps the
  // written order for keys like these. The flags are worked out per page. `ownBar` is matched by
  // bare key, so a renamed page must be renamed in that set too, or it silently loses its own
  // header. Only 'h-call-rtc' stays on top. The back button goes by the folder without its root:
  // 'index-patrol' has none, 'index-device-maintain' in the same folder keeps it, and so do the
  // pages of 'pages/example'.
  return Object.entries(folders).flatMap(([folder, titles]) =>
    Object.entries(titles).map(([key, title]) => ({
      path: `${root}${folder}/${key}`,
      title,
      ownBar: ownBar.has(key),
      staysOnTop: key === 'h-call-rtc',
      noBackButton: folder === 'pages/index' && key !== 'index-device-maintain',
    })),
  )
}

/** Every page of the application, in order. */
export const pageTable: PageSpec[] = [
  ...pagesOf(mainPages),
  ...Object.entries(subPackages).flatMap(([root, folders]) => pagesOf(folders, `${root}/`)),
]
