/*
 * Checks where cardPlace puts card and tag around a control, and where restingPlace puts a card
 * that has none. Each case starts from the same empty window and adds only the panels, bars,
 * headings or board cards that it is about.
 */
import { expect, test } from 'vitest'

import type { Rect } from '#renderer/geometry/rectangles.ts'

import { cardPlace, restingPlace, type Surroundings } from './cardPlace.ts'

const AROUND: Surroundings = {
  view: { width: 1000, height: 800 },
  card: { width: 340, height: 240 },
  tag: { width: 80, height: 20 },
  panels: [],
  bars: [],
}
const rect = (x: number, y: number, width: number, height: number): Rect => ({ x, y, width, height })
const BAR = rect(0, 0, 1000, 50)

// In the first case the ring is the control grown by 4: x 296, y 96, height 48. That counts as a
// row, so below is tried first: the tag stands at 96 + 48 + 6 = 150, and the card at 144 + 20 + 2
// * 6 = 176.
test.each<[string, Rect, Partial<Surroundings>, object]>([
  ['under a row', rect(300, 100, 200, 40), {}, { card: { x: 296, y: 176 }, tag: { x: 296, y: 150 } }],
  [
    'over a row at the foot',
    rect(900, 740, 60, 30),
    {},
    { card: { x: 644, y: 464 }, tag: { x: 896, y: 710 } },
  ],
  ['right of what is high', rect(100, 10, 200, 300), {}, { card: { x: 396, y: 16 }, tag: { x: 310, y: 16 } }],
  ['under the bar that it met', rect(100, 10, 200, 300), { bars: [BAR] }, { card: { x: 396, y: 56 } }],
  [
    'on the other side of a panel',
    rect(500, 100, 100, 300),
    { panels: [rect(700, 0, 300, 800)] },
    { card: { x: 64, y: 96 }, isBeside: true },
  ],
  [
    'inside of what fills the window',
    rect(0, 50, 1000, 750),
    { panels: [rect(700, 500, 300, 300)] },
    { card: { x: 16, y: 544 }, tag: { x: 6, y: 52 }, isBeside: true },
  ],
  [
    'beside the cards of the board that it is about',
    rect(0, 50, 1000, 750),
    { boardCards: [rect(700, 500, 120, 80), rect(100, 600, 120, 80)] },
    { card: { x: 354, y: 544 }, isBeside: true },
  ],
  [
    'rather over a panel than over such a card',
    rect(0, 50, 600, 750),
    { boardCards: [rect(10, 250, 580, 300)], panels: [rect(600, 0, 400, 800)] },
    { card: { x: 596 }, isBeside: false },
  ],
  [
    'where it covers least, when there is no room',
    rect(200, 200, 600, 400),
    { view: { width: 1000, height: 800 }, panels: [rect(0, 300, 1000, 500)] },
    { isBeside: false },
  ],
  [
    'away from a field in a panel, whose word does not hide it',
    rect(800, 200, 160, 30),
    { panels: [rect(600, 0, 400, 800)] },
    { isBeside: false, tag: { x: 796, y: 170 } },
  ],
  [
    'away from a button in a dialog, whose word leaves the title readable',
    rect(800, 200, 160, 30),
    { panels: [rect(600, 0, 400, 800)], headings: [rect(620, 160, 300, 30)] },
    { isBeside: false, tag: { x: 796, y: 240 } },
  ],
])('the card stands %s', (_, control, around, place) => {
  // Matches only the fields that a case names, so a case may leave out the tag or the exact place
  // of the card.
  expect(cardPlace(control, { ...AROUND, ...around })).toMatchObject(place)
})

test('a card without a control rests in its corner, beside the panel that stands there', () => {
  // The bottom right corner inside the margin: 1000 - 16 - 340 and 800 - 16 - 240.
  const home = { x: 644, y: 544 }
  expect(restingPlace(home, AROUND)).toMatchObject(home)
  // The panel begins at 700 and would lie under the card at home, so the card moves left to 700 -
  // 6 - 340 = 354 and keeps its height in the window.
  const panels = [rect(700, 50, 300, 750)]
  expect(restingPlace(home, { ...AROUND, panels })).toMatchObject({ x: 354, y: 544 })
})
