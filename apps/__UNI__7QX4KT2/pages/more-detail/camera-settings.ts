import type { DataPoint } from '@home/store/types'

interface CameraChoice {
  title: string
  /** Over the options, if it differs. */
  heading?: string
  options: { title: string; note?: string }[]
}

/** What the smart detection has to choose from, by data point. The value of an option is its position. */
export const cameraChoices: Record<string, CameraChoice> = {
  detection_type: {
    title: '检测类型',
    options: [{ title: '画面变化检测' }, { title: '智能人体检测', note: '建议安装高度为2.2-2.5米' }],
  },
  detection_sensitivity: {
    title: '检测灵敏度',
    options: [
      { title: '低', note: '检测到大形物体移动才会发生告警与录像。' },
      { title: '中', note: '检测到中等大小的物体移动会发生告警与录像。' },
      { title: '高', note: '检测到较小的物体移动就会发生告警与录像。' },
    ],
  },
  warn_type: {
    title: '设置提醒方式',
    heading: '设备提醒方式',
    options: [
      { title: '高静音', note: '对闯入的人或动物进行强烈警告' },
      { title: '提示音', note: '对闯入的人或动物进行轻微提醒' },
      { title: '静音' },
    ],
  },
}

export const recordModes = [
  { title: '事件录像(推荐)', note: '当画面中有物体活动时录像，画面静止时不录像，节省空间' },
  { title: '全天录像', note: '全天24小时持续不间断录像' },
]

/** State of the storage card in which it records. */
export const cardInUse = 2
/** Written to the card's state, this begins to initialise it. */
export const initialiseCard = 3

const cardStates: Record<string, string> = { 1: '正在初始化', [cardInUse]: '正在使用', 3: '正在初始化' }

export const cardState = (value: unknown) => cardStates[String(value)] ?? '未初始化'

/** The value of a setting as a number; a camera that hasn't told it says -1 or nothing. */
export function cameraValue(point?: DataPoint) {
  const value = Number(point?.value || 0)
  return value === -1 ? 0 : value
}

/** How the camera itself calls the value in force. */
export const ownText = (point?: DataPoint) =>
  point?.enumList?.find(({ value }) => String(value) === String(point.value))?.text
