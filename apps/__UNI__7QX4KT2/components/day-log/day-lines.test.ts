/*
 * Checks how log entries become headings and lines.
 */
import { expect, it } from 'vitest'
import { dayLines } from './day-lines'

it('puts neighbours of one day under one heading, wherever a page ended', () => {
  // Both days have the same title, so the second heading proves that `day` is compared, not
  // `dayTitle`.
  const entry = (day: number, text: string) => ({ day, dayTitle: '03月02日', text, time: '' })
  const entries = [entry(2, 'a'), entry(2, 'b'), entry(1, 'c')]
  const shown = dayLines(entries).map(line =>
    'heading' in line ? line.heading : [line.entry.text, line.isLast],
  )
  expect(shown).toEqual(['03月02日', ['a', false], ['b', true], '03月02日', ['c', true]])
})
