/*
 * Checks that a picture laid into an area of 298 by 330 covers it at first and after moves and
 * zooms.
 */
import { expect, test } from 'vitest'
import { computeCoverFit, moved, zoomed } from './crop'

const area = { width: 298, height: 330 }

test.each([
  [
    { width: 600, height: 1000 },
    { width: 298, height: 496.7, x: 0, y: -83.3 },
  ],
  [
    { width: 1000, height: 600 },
    { width: 550, height: 330, x: -126, y: 0 },
  ],
  [area, { ...area, x: 0, y: 0 }],
])('a picture of %o covers the area', (picture, place) => {
  const rounded = Object.entries(computeCoverFit(picture, area)).map(([name, value]) => [
    name,
    Math.round(value * 10) / 10 + 0,
  ])
  expect(Object.fromEntries(rounded)).toEqual(place)
})

test('no move and no zoom leaves a part of the area empty', () => {
  const place = computeCoverFit({ width: 1000, height: 600 }, area)
  expect(moved(place, 500, 50, area)).toMatchObject({ x: 0, y: 0 })
  expect(moved(place, -500, 0, area)).toMatchObject({ x: 298 - 550 })

  const closer = zoomed(place, 2, { x: 149, y: 165 }, area)
  // From x -126, doubling about the centre gives 149 - (149 + 126) * 2 = -401.
  expect(closer).toEqual({ width: 1100, height: 660, x: -401, y: -165 })
  // A tenth would be 110 wide, so the width is held at the fitting 550; y comes out as 165 and is
  // pulled back to 0.
  expect(zoomed(moved(closer, 401, 165, area), 0.1, { x: 298, y: 330 }, area)).toMatchObject({
    width: 550,
    y: 0,
  })
  expect(zoomed(place, 100, { x: 0, y: 0 }, area).width).toBe(8 * 550)
})
