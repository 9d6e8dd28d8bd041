import { momentOf } from '@platform/dates'

/** Who took a picture and when: "陈建国 2024-05-22 09:05:00 周三", joined by blanks that don't break. */
export const waterMarkText = (name: string, time = new Date()) =>
  [name, momentOf(time), `周${'日一二三四五六'[time.getDay()]}`].join('\u00A0')
