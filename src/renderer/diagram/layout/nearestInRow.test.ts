/*
 * Checks the middles, rounded, that nearestInRow gives to cards of length 100 with a gap of 20.
 */
import { expect, test } from 'vitest'

import { nearestInRow } from './nearestInRow.ts'

// In the third case the run starts at 40 / 3 = 13.3, which puts its first middle at 63.3.
test.each([
  { cards: 'apart', wanted: [500, 100], middles: [500, 100] },
  { cards: 'at one place', wanted: [300, 300], middles: [240, 360] },
  { cards: 'that push others on', wanted: [100, 200, 250], middles: [63, 183, 303] },
])('cards wanted $cards stand one after another, as near as can be', ({ wanted, middles }) => {
  const cards = wanted.map((at) => ({ length: 100, wanted: at }))
  expect(nearestInRow(cards, 20).map(Math.round)).toEqual(middles)
})
