import { globalData } from '../config/environment'

const emoji = /[\u{1D000}-\u{1FAD6}]|[^\uD800-\uDBFF][\u20E3\uFE0F\uD83C]/u
/** These signs pass inside a longer text. */
const loneSign =
  /^[\u2100-\u27FF\u2B05-\u2B07\u2934\u2935\u3297-\u3299\u00A9\u00AE\u303D\u3030\u2B55\u2B1C\u2B1B\u2B50]$/

/** Free texts with emoji are refused: the services can't store them. */
export const hasEmoji = (text?: string | null) => !!text && (emoji.test(text) || loneSign.test(text))

const digits = [...'零一二三四五六七八九']
const places = ['', '十', '百', '千']

/** Numbers items: 11 → "十一", 101 → "一百零一". 0 is empty; from 10,000 on, the number itself. */
export function toChineseNumeral(number: number): string {
  if (!Number.isInteger(number) || number < 0 || number > 9999) return String(number)
  return [...String(number)]
    .map(
      (digit, index, all) => digits[Number(digit)]! + (Number(digit) ? places[all.length - 1 - index] : ''),
    )
    .join('')
    .replace(/零+/g, '零')
    .replace(/零$/, '')
    .replace(/^一十/, '十')
}

/** Address parts as one text; what is missing is left out. */
export const houseText = ({
  buildingName,
  unitName,
  houseName,
}: {
  buildingName?: string
  unitName?: string
  houseName?: string
}) => [buildingName, unitName, houseName].join('')

/** What is shown for a value: the value, or the sign for nothing. 0 and false are values. */
export const nullValue = <Value>(value: Value) =>
  value === undefined || value === null || value === '' ? globalData.dataEmptyStr : value
