import { expect, test } from 'vitest'
import { applicantNames, stepFor } from './applicants'

test('the first of several is named', () => {
  const people = ['王', '李', '陈'].map(personName => ({ personName, phone: '1', trtcRegStatus: '0' }))
  expect(applicantNames(people)).toBe('王（1）等3人')
  expect(applicantNames(people.slice(0, 1))).toBe('王（1）')
})

test.each([
  [0, true, 3, 'none'],
  [3, true, 2, 'tooMany'],
  [3, true, 3, 'open'],
  [9, true, -1, 'open'],
  [3, false, 0, 'apply'],
])('%i members, opening: %s, %i places', (chosen, isOpening, places, step) => {
  expect(stepFor(chosen, isOpening, places)).toBe(step)
})
