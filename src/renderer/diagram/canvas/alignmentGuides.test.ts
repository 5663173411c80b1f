import { expect, test } from 'vitest'

import { getHelperLines } from './alignmentGuides.ts'

const card = (x: number, y: number) => ({ x, y, width: 100, height: 60 })

test.each([
  { dragged: 'a card 5 off the left edge of another', at: card(5, 500), lines: { vertical: 0, snapX: 0 } },
  { dragged: 'a card 6 off', at: card(6, 500), lines: {} },
  {
    dragged: 'a card near two others, on an axis each',
    at: card(103, 304),
    lines: { vertical: 100, snapX: 100, horizontal: 300, snapY: 300 },
  },
])('$dragged shows $lines', ({ at, lines }) => {
  expect(getHelperLines(at, [card(0, 0), card(700, 300)])).toEqual(lines)
})

test('the nearer of two cards wins', () => {
  expect(getHelperLines(card(3, 500), [card(0, 0), card(4, 200)]).vertical).toBe(4)
})
