type Grade = 'cha' | 'zhong' | 'you' | 'wu'

const grades: [highest: number, grade: Grade, word: string, colour: string][] = [
  [100, 'cha', '差', '#ec2d2d'],
  [150, 'zhong', '中', '#f08c1a'],
  [255, 'you', '优', '#1f9d6b'],
]

/** How good a link quality is; one that isn't known, or makes no sense, has no words. */
export function signalGrade(lqi: number): { grade: Grade; text: string; colour?: string } {
  const [, grade, word, colour] = (lqi >= 0 && grades.find(([highest]) => lqi <= highest)) || []
  return grade ? { grade, text: `${word}(${lqi})`, colour } : { grade: 'wu', text: '' }
}
