/*
 * Turns a release of goods into what a record page shows: a stamp, label and value rows, and a
 * card for the goods. Each value is computed from the release it is handed, so nothing is kept
 * here. `releaseRows` takes the type of the goods from its caller, and the decision rows yield
 * false where they don't apply and are marked optional.
 */
import { momentOf } from '@platform/dates'
import type { ItemRelease } from '@estate/common/api/release/release'
import type { Row, Section } from '../record/rows'

/**
 * A state other than 0, 1 or 9 finds no key and so has no stamp.
 */
export const releaseStamp = ({ auditStatus }: ItemRelease): string | undefined =>
  ({
    0: 'common/icon_label_wait_confirm_blue.png',
    1: 'common/icon_label_confirm_green.png',
    9: 'common/icon_label_un_pass_red.png',
  })[auditStatus]

/**
 * Only "1" reads as 搬出; a missing type falls to 搬进 too.
 */
export const releaseType: Row<ItemRelease> = [
  '放行类型',
  ({ openType }) => (openType === '1' ? '搬出' : '搬进'),
]
export const releaseTime: Row<ItemRelease> = ['放行时间', ({ openTime }) => momentOf(openTime)]

/** The rows of a detail; `itemType` names the type of the goods. */
export const releaseRows = (itemType: (release: ItemRelease) => string | undefined): Row<ItemRelease>[] => [
  ['物品类型', itemType],
  releaseType,
  releaseTime,
  ['房屋信息', ({ houseName }) => houseName],
  ['车牌号', ({ plateNumber }) => plateNumber],
  ['申请人', ({ operatorName }) => operatorName],
]

/** Who has decided, and why not. */
export const decisionRows: Row<ItemRelease>[] = [
  [
    '审核人员',
    ({ auditStatus, auditorName }) => auditStatus !== '0' && (auditorName || '-'),
    { isOptional: true },
  ],
  [
    '拒绝原因',
    ({ auditStatus, auditReason }) => auditStatus === '9' && (auditReason || '-'),
    { isOptional: true },
  ],
]

export const releasePictures = ({ picUrl1, picUrl2, picUrl3 }: ItemRelease) =>
  [picUrl1, picUrl2, picUrl3].filter((path): path is string => !!path?.trim())

export const releaseSections: Section<ItemRelease>[] = [
  {
    title: '放行物品描述',
    // Pictures alone are enough for the card, since they hang on its description row.
    isShown: release => !!release.itemDesc || releasePictures(release).length > 0,
    rows: [['描述', ({ itemDesc }) => itemDesc, { pictures: releasePictures }]],
  },
]
