import { expect, test } from 'vitest'

import { type Rect, rectHolds, unionRects } from '#renderer/geometry/rectangles.ts'

import { PRINT_MARGIN, PRINT_SHEET, printLayout, seam } from './printLayout.ts'

test.each([
  {
    what: 'beside the box nearest to the middle',
    spans: [
      [280, 320],
      [400, 700],
    ],
    at: 400,
  },
  {
    what: 'in the middle where nothing small is near',
    spans: [
      [0, 900],
      [10, 200],
    ],
    at: 450,
  },
  {
    what: 'never through another box',
    spans: [
      [400, 500],
      [490, 590],
    ],
    at: 400,
  },
])('a board is cut $what', ({ spans, at }) => {
  expect(
    seam(
      0,
      900,
      spans.map(([from, to]) => ({ from: from!, to: to! })),
    ),
  ).toBe(at)
})

test.each([
  { what: 'on one sheet where it can be read there', size: [1600, 1100], sheets: 1, small: false },
  { what: 'no larger than it is drawn', size: [500, 300], sheets: 1, small: false },
  { what: 'on several sheets else', size: [4800, 3200], sheets: 9, small: false },
  { what: 'small where too many sheets would be needed', size: [20_000, 9000], sheets: 15, small: true },
])('a board of $size prints $what', ({ size: [width = 0, height = 0], sheets, small }) => {
  const bounds: Rect = { x: 100, y: -50, width, height }
  const layout = printLayout(bounds, [])!
  expect(layout).toMatchObject({ small })
  expect(layout.parts).toHaveLength(sheets)
  expect(unionRects(layout.parts)).toEqual(bounds)
  const sheet = { x: 0, y: 0, ...PRINT_SHEET }
  for (const part of layout.parts) {
    const drawn = { width: part.width * layout.zoom, height: part.height * layout.zoom }
    expect(rectHolds(sheet, { x: PRINT_MARGIN, y: PRINT_MARGIN, ...drawn })).toBe(true)
  }
  expect(layout.zoom).toBeLessThanOrEqual(1)
})

test('a card that no cut can spare is whole on one sheet at least', () => {
  const brick = (x: number, y: number) => ({ x, y, width: 180, height: 100 })
  const cards = Array.from({ length: 24 }, (_, at) => brick(at * 100, (at % 2) * 600))
  const { parts } = printLayout(unionRects(cards)!, cards)!
  expect(parts.length).toBeGreaterThan(1)
  expect(cards.filter((card) => !parts.some((part) => rectHolds(part, card)))).toEqual([])
})

test('a board stays on one sheet as long as it can be read there, whatever a cut would spare', () => {
  const bricks = Array.from({ length: 17 }, (_, at) => ({
    x: at * 100,
    y: (at % 2) * 600,
    width: 180,
    height: 100,
  }))
  const bounds = unionRects(bricks)!
  expect(printLayout(bounds, bricks)?.parts).toEqual([bounds])
  expect(printLayout(bounds, [])?.parts).toEqual([bounds])
})

test.each([
  { what: 'says that it is too small to be read, where its key leaves it so', height: 1380, small: true },
  { what: 'says nothing of it where it can still be read', height: 1200, small: false },
])('a board $height high above a key $what', ({ height, small }) => {
  const layout = printLayout({ x: 0, y: 0, width: 1000, height }, [], { keyHeight: 62 })!
  expect(layout).toMatchObject({ keyApart: false, small })
  expect(layout.zoom < 0.5).toBe(small)
})

test('a board without a size prints nothing', () => {
  expect(printLayout({ x: 0, y: 0, width: 0, height: 10 }, [])).toBeUndefined()
})
