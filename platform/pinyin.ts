import pinyin from 'tiny-pinyin'

/** Characters that are read otherwise than usual where a name of a person or place begins with them. */
const nameReadings: Record<string, string> = {
  乐: 'Y',
  仇: 'Q',
  单: 'S',
  区: 'O',
  厦: 'X',
  查: 'Z',
  翟: 'Z',
  解: 'X',
  那: 'N',
  重: 'C',
}

/** The letter under which a name stands in an alphabetical list: "陈建国" → "C", "1号岗亭" → "#". */
export function initialOf(name?: string | null): string {
  const first = (name ?? '').trim().charAt(0)
  const letter = nameReadings[first] ?? pinyin.convertToPinyin(first).charAt(0).toUpperCase()
  return /^[A-Z]$/.test(letter) ? letter : '#'
}
