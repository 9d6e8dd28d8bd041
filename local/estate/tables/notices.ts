import { plenty } from './plenty'

/** Newest first; the content is rich text, the age in hours. */
export const noticeRows: [title: string, content: string, hours: number, businessType?: string][] = [
  [
    '关于本周四停水检修的通知',
    '<p>尊敬的业主：</p><p>因二次供水水箱清洗，<strong>本周四 9:00-17:00</strong> 全小区停水，请提前储水。</p>',
    2,
  ],
  ['您的房屋登记已通过审核', '<p>您提交的房屋登记申请已通过审核，现在可以使用全部服务。</p>', 20, '1'],
  [
    '春季绿化养护安排',
    '<p>本周起对中心花园进行<span style="color:#39b54a">修剪与补植</span>，请注意警示标识。</p>',
    30,
  ],
  ['电梯年检公告', '<p>1栋、2栋电梯将于周四上午进行年度检验，每部停运约一小时。</p>', 80],
  ['消防演练邀请', '<p>本月消防演练将在东门广场举行，欢迎各位业主参加。</p>', 200],
  ['地下车库照明改造完成', '<p>地下车库 A 区、B 区照明已全部更换为感应灯。</p>', 700],
  ...plenty((index): [string, string, number] => [
    `园区简报第${41 - index}期`,
    '<p>本期介绍近期的维修、绿化与活动安排。</p>',
    900 + index * 170,
  ]),
]

/** Those of the estate's second home. */
export const otherNoticeRows: typeof noticeRows = [
  ['榕荫里门禁升级', '<p>A座门口机将于周六升级，请携带门禁卡出入。</p>', 5],
]
