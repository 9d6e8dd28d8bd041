/*
 * Checks both directions of a number field: what typing leaves in it, and what the device is then
 * given. Four ranges differ in what empty, zero and a point mean.
 */
import { expect, test } from 'vitest'
import { storedNumber, typedNumber, type NumberRange } from './typed-number'

const absence: NumberRange = { min: 1, max: 7200, unit: '秒' }
const entering: NumberRange = { min: 0.1, max: 60, unit: '秒', decimals: 1 }
const boundary: NumberRange = { min: 1, max: 5, unit: '米' }
const delay: NumberRange = { min: 0, max: 120, unit: '秒' }

// "7201" drops its last digit, but "7" up to 5 has none to spare and becomes the minimum. "0.0"
// stays though refused, as "0.3" begins that way.
test.each<[typed: string, range: NumberRange, text: string, isRefused: boolean]>([
  ['060', absence, '60', false],
  ['7201', absence, '720', true],
  ['', absence, '', true],
  ['1.25', entering, '1.2', false],
  ['1..2.5', entering, '1.2', false],
  ['2.', entering, '2.', false],
  ['0.0', entering, '0.0', true],
  ['75', entering, '60', true],
  ['7', boundary, '1', true],
  ['0', boundary, '', true],
  ['120', delay, '120', false],
  ['121', delay, '12', true],
  ['', delay, '0', false],
])('"%s" between %o leaves "%s"', (typed, range, text, isRefused) => {
  expect(typedNumber(typed, range)).toEqual({ text, isRefused })
})

// With one decimal, "2." reads as 2 and is stored as 20.
test.each<[text: string, range: NumberRange, stored: number | undefined]>([
  ['2.', entering, 20],
  ['0.3', entering, 3],
  ['0.0', entering, undefined],
  ['', absence, undefined],
  ['0', delay, 0],
])('"%s" between %o is stored as %s', (text, range, stored) => {
  expect(storedNumber(text, range)).toBe(stored)
})
