import { expect, test } from 'vitest'

import { columnsFor, fitSpans, packAreas, sheetColumns, spanOf, withSpan } from './areaColumns.ts'
import { PAPER_SIZES, paperHeight, paperOfWidth, paperWidth, sheetPaper } from './paperSizes.ts'

test.each([
  [611, 1],
  [612, 2],
  [924, 3],
  [0, 1],
  [-400, 1],
  [Infinity, 1],
])('a width of %d takes %i columns', (width, columns) => {
  expect(columnsFor(width)).toBe(columns)
  expect(sheetColumns({ columns: 2 }, width)).toBe(2)
  expect(sheetColumns({ columns: 1.5 }, width)).toBe(columns)
})

test('an area is as wide as somebody chose and the columns allow', () => {
  const areaSpans = { a: 6, b: 2.5, c: 0 }
  expect([8, 3].map((columns) => spanOf({ areaSpans }, 'a', columns))).toEqual([4, 3])
  expect(['b', 'c', 'constructor'].map((id) => spanOf({ areaSpans }, id, 8))).toEqual([1, 1, 1])
  expect(withSpan({ a: 2 }, 'b', 9)).toEqual({ a: 2, b: 4 })
  expect(withSpan({ a: 2 }, 'a', 1)).toBeUndefined()
})

test('cards are packed as high as they can stand', () => {
  const cards = [
    { id: 'a', span: 2, height: 100 },
    { id: 'b', span: 1, height: 50 },
    { id: 'c', span: 2, height: 30 },
  ]
  const { placed, height } = packAreas(cards, 3)
  expect(placed.map(({ column, top }) => [column, top])).toEqual([
    [0, 0],
    [2, 0],
    [0, 112],
  ])
  expect(height).toBe(142)
  expect(packAreas([], 3).height).toBe(0)
})

test('areas are widened as long as that makes the page shorter than wanted', () => {
  const areas = [
    { id: 'a', groupings: [4], loose: 0 },
    { id: 'b', groupings: [], loose: 2 },
    { id: 'c', groupings: [], loose: 10 },
  ]
  const spans = (target?: number, chosen = areas) => [...fitSpans(chosen, 3, target).values()]
  expect(spans()).toEqual([1, 2, 2])
  expect(spans(605)).toEqual([1, 1, 1])
  expect(
    spans(
      0,
      areas.map((area) => ({ ...area, fixed: 3 })),
    ),
  ).toEqual([3, 3, 3])
})

test('papers have their size in pixels', () => {
  expect(PAPER_SIZES.map((paper) => [paperWidth(paper), paperHeight(paper)])).toEqual([
    [1123, 794],
    [1587, 1123],
    [2245, 1587],
    [3179, 2245],
    [4494, 3179],
  ])
  expect([2245, 2000].map(paperOfWidth)).toEqual(['A2', undefined])
  expect(
    [{}, { paper: 'wide' }, { paper: 'A0' }, { paper: 'fit' }].map((sheet) => sheetPaper(sheet as object)),
  ).toEqual(['A2', 'A2', 'A0', undefined])
})
