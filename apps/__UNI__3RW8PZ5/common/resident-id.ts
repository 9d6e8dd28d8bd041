/** First two digits of a resident's identity number: the province, or another region. */
const regionCodes = [
  ...[11, 12, 13, 14, 15, 21, 22, 23, 31, 32, 33, 34, 35, 36, 37, 41, 42, 43, 44, 45, 46],
  ...[50, 51, 52, 53, 54, 61, 62, 63, 64, 65, 71, 81, 82, 91],
].map(String)

/** 18 characters, the last of which may be an X. */
const residentIdPattern = /^\d{17}[\dXx]$/

const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2]

/** The 18th character for the first 17 digits. */
export const checkCharacter = (digits: string) =>
  '10X98765432'[weights.reduce((sum, weight, index) => sum + weight * Number(digits[index]), 0) % 11]

/** Why a number of a resident identity card is refused. The date of birth within it is not looked at. */
export function checkResidentId(value?: string | null): [failed: boolean, message: string] {
  if (!value || value === 'null' || value === 'undefined') return [true, '证件号码不能为空']
  if (value.length !== 18) return [true, '证件号码长度不为18位']
  if (!residentIdPattern.test(value)) return [true, '证件号码格式错误']
  if (!regionCodes.includes(value.slice(0, 2))) return [true, '地址编码错误']
  if (value[17] !== checkCharacter(value)) return [true, '证件号码校验位错误']
  return [false, '']
}

export const isValidResidentId = (value: string) => !checkResidentId(value)[0]

/** Numbers of every kind of document have letters and digits only. */
export const hasNonAlphanumeric = (value: string) => /[^A-Za-z0-9]/.test(value)
