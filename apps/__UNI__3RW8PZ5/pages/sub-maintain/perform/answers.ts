import { MaintainOperateType } from '@estate/common/dictionaries'
import type { PickedFile } from '@estate/common/api/file/file'
import type {
  MaintainAnnex,
  MaintainItem,
  MaintainItemResult,
} from '@estate/common/api/equipment/maintenance'
import { isFilled, type Check } from '@estate/components/form/checks'

const { RADIO, CHECKBOX, TEXT, JUDGMENT, IMAGE, VIDEO, FIGURE } = MaintainOperateType

/** What the user has answered to one item, so far. */
export interface Answer {
  result: string
  desc: string
  pictures: PickedFile[]
  video: PickedFile[]
}

export const newAnswer = ({ defaultItem = '' }: MaintainItem): Answer => ({
  result: String(defaultItem),
  desc: '',
  pictures: [],
  video: [],
})

/** The user has entered something. */
export const isBegun = (item: MaintainItem, { result, desc, pictures, video }: Answer) =>
  result !== newAnswer(item).result || !!desc || pictures.length + video.length > 0

export const kindOf = ({ operateType }: MaintainItem) => String(operateType)

type Need = 'no' | 'optional' | 'required'
const needOf = (code?: number | string): Need =>
  Number(code) === 2 ? 'required' : Number(code) === 1 ? 'optional' : 'no'

/** What is asked for at an item; where a file is the answer itself, it is required whatever else is said. */
export const needsOf = (item: MaintainItem) => ({
  desc: needOf(item.descRequire),
  pictures: kindOf(item) === IMAGE ? 'required' : needOf(item.photoRequire),
  video: kindOf(item) === VIDEO ? 'required' : needOf(item.videoRequire),
})

const [noPicture, noVideo, noResult] = ['请上传至少一张图片！', '请上传视频！', '保养结果不能为空！']

const resultProblems: Record<string, string> = {
  [RADIO]: noResult,
  [CHECKBOX]: noResult,
  [TEXT]: '文本不能为空！',
  [JUDGMENT]: '请选择是/否！',
  [FIGURE]: '阈值不能为空！',
}

const isFileItem = (item: MaintainItem) => [IMAGE, VIDEO].some(kind => kind === kindOf(item))

/** What may be added to the result, in the order of the page. Where a file is the answer, it comes first. */
export const additionsTo = (item: MaintainItem) =>
  isFileItem(item) ? (['pictures', 'video', 'desc'] as const) : (['desc', 'pictures', 'video'] as const)

export function answerChecks(item: MaintainItem): Check<Answer>[] {
  const needs = needsOf(item)
  const problems = { desc: '描述不能为空！', pictures: noPicture, video: noVideo }
  const additions = additionsTo(item).map((field): Check<Answer> => [
    field,
    value => needs[field] !== 'required' || isFilled(value),
    problems[field],
  ])
  return isFileItem(item)
    ? additions
    : [['result', isFilled, resultProblems[kindOf(item)] ?? noResult], ...additions]
}

/** The choices of an item, in its own order. */
export const choicesOf = ({ items }: MaintainItem) => items?.split('/').filter(isFilled) ?? []

const annexes = (files: PickedFile[], fileType: MaintainAnnex['fileType']): MaintainAnnex[] =>
  files.map(({ netWorkUrl, fileName }) => ({ fileType, filePath: netWorkUrl!, fileName }))

/** The answer as the server takes it, once its files are uploaded. */
export const resultOf = (
  { itemId }: MaintainItem,
  { result, desc, pictures, video }: Answer,
): MaintainItemResult => ({
  itemId,
  result,
  desc,
  maintenanceItemAnnexAddVoList: [...annexes(pictures, '1'), ...annexes(video, '2')],
  imageList: pictures,
  videoList: video,
})
