/*
 * Checks poster geometry from the inside out: the size of one area, the first layout of blocks,
 * the places that survive once somebody has moved a block, and the estimate for cut names.
 * sheetWith makes a sheet out of bare capability counts and placed makes the saved geometry;
 * posterPlaces brings the two together. The expected numbers are worked out from the tile, gap and
 * frame constants, so changing one of those moves many of them.
 */
import { expect, test } from 'vitest'

import { element } from '../../../../../test/drivers/smallRecords.ts'
import type { StoredDiagram } from '../../kinds/diagram.ts'
import type { Element } from '../../kinds/element.ts'
import { EMPTY_INDEX } from '../../treeIndex/treeIndex.ts'
import type { SheetJourney } from '../journeyLanes.ts'
import { readSheet } from '../readSheet.ts'
import { scopeOnDay } from '../scopeOnDay.ts'
import { firstLayout, type PosterInput, posterFirstLayout } from './firstLayout.ts'
import { freeCorner } from './freePlace.ts'
import { nameLikelyCut } from './nameLikelyCut.ts'
import { overlapsOf, posterBlockFloor, posterPlaces } from './posterPlaces.ts'
import { contentHeight, contentHeightAt, minWidth, posterTiles, tileBoxes } from './posterSizes.ts'

const area = (groupings: readonly number[], loose: number, span?: number) => {
  return { id: 'a', groupings, loose, span, line: false }
}

// For five grouped and two loose tiles, tileColumns gives 3 and 2 columns. The boxes are 3 * 116 +
// 12 = 360 and 2 * 116 = 232 wide; with a gap of 6 and a padding of 16 that makes 614. Seven loose
// tiles take 4 columns by themselves, but only 2 fit into a width of 300, so they need four rows:
// 46 + 4 * 52 - 6 = 248.
test.each([
  ['groupings and loose capabilities', area([5], 2), 614, 614, 169, 169],
  ['loose capabilities alone', area([], 7), 474, 300, 144, 248],
  ['nothing', area([], 0), 242, 242, 92, 92],
  ['loose capabilities beside groupings, in one column each', area([5], 2, 4), 846, 846, 169, 169],
])('an area of %s has its size', (_, size, least, width, natural, atWidth) => {
  expect([minWidth(size, 'm'), contentHeight(size, 'm'), contentHeightAt(size, width, 'm')]).toEqual([
    least,
    natural,
    atWidth,
  ])
})

// One more row of tiles costs 46 + 6 = 52. Both boxes stand in one row, so that row gets all the
// spare height and each box gains a tile downwards.
test('the boxes of an area have room for as many tiles as the layout reckoned, and for more in a higher block', () => {
  const room = (height: number) => tileBoxes(area([5], 2), { width: 614, height }, 'm')
  expect(room(169)).toEqual([
    { columns: 3, across: 3, down: 2 },
    { columns: 2, across: 2, down: 2 },
  ])
  expect(room(169 + 52).map(({ down }) => down)).toEqual([3, 3])
})

test('capabilities below a tile are folded into it', () => {
  // Depth is all that posterTiles reads of a row besides passing it on, so the cast stands in for
  // whole capabilities.
  const rows = [1, 2, 3, 1, 1, 2].map((depth) => ({ depth })) as unknown as Parameters<typeof posterTiles>[0]
  expect(posterTiles(rows).map(({ inside }) => inside)).toEqual([2, 0, 1])
})

const band = (steps: number, lanes: number, rows?: 1 | 2) => ({ band: { id: 'trip', steps, lanes, rows } })

// No case has areas, so the height comes from the journey band or the stakeholder column alone,
// while the width stays the same.
test.each<[string, Partial<PosterInput>, 1 | 2, number]>([
  ['nothing', {}, 1, 0],
  ['steps too narrow for one row', band(20, 1), 2, 234],
  ['one row, as somebody chose', band(20, 1, 1), 1, 122],
  ['three lanes in two rows', band(20, 3), 2, 394],
  ['more stakeholders than anything else', { column: { groups: 3, rows: 4 } }, 1, 204],
])('a first layout with %s', (_, input, bandRows, height) => {
  expect(firstLayout({ areas: [], tile: 'm', ...input })).toMatchObject({ bandRows, height, width: 1860 })
})

// By minWidth the first three areas take 358, 358 and 706, with two gaps of 10 together 1442. That
// is 42 more than the page has, yet the third must stay in the top row.
test('an area that nearly fits beside the others gets no shelf of its own', () => {
  const areas = [4, 4, 20, 3, 5].map((loose, at) => ({ ...area([], loose), id: `${at}` }))
  const { blocks } = firstLayout({ areas, tile: 'm', pageWidth: 1400 })
  expect(blocks.map(({ y }) => y > 0)).toEqual([false, false, false, true, true])
})

/** Areas with as many capabilities as are asked for. */
function sheetWith(...areas: readonly number[]) {
  const elements = areas.flatMap((count, at) => [
    element(`f${at}`, { kind: 'function' }),
    ...Array.from({ length: count }, (_, each) =>
      element(`f${at}.${each}`, { kind: 'function', parentId: `f${at}` }),
    ),
  ]) as unknown as readonly Element[]
  const model = { elements, relations: [] }
  return readSheet({}, scopeOnDay({ index: EMPTY_INDEX, scope: 'a', model, day: '2030-06-01' }))
}

// Each list is wrapped once more because test.each spreads a case into arguments. The last case
// runs from an area with no capability to one with 29.
test.each([[[1]], [[60]], [Array.from({ length: 30 }, (_, at) => at)]])(
  'a poster of %j fits its paper by itself, with nothing over another',
  (areas) => {
    const { width, height, blocks } = posterPlaces(sheetWith(...areas), { paper: 'A0' })
    expect(width / height).toBeCloseTo(297 / 210, 1)
    expect(overlapsOf(blocks)).toEqual([])
    const bottom = Math.max(...blocks.map((block) => block.y + block.height))
    expect(bottom).toBeLessThanOrEqual(height)
    // The lower bound matters as much as the upper one: without it a page with an empty strip at
    // its foot would pass.
    expect(bottom).toBeGreaterThan(height * 0.98)
  },
)

test('a page that has few areas is still wide enough for the steps of its journey', () => {
  const cells = [{ steps: Array.from({ length: 20 }) }]
  const journey = { element: { id: 'trip' }, lanes: [{ cells }] } as unknown as SheetJourney
  const { width, bandRows } = posterPlaces({ ...sheetWith(1), journey }, { paper: 'A3' })
  // Width times rows is the whole length of the band, which its 20 steps share.
  expect((width * bandRows) / 20).toBeGreaterThan(98)
})

type Place = readonly [id: string, x: number, y: number, width?: number, height?: number]

/**
 * Geometry is spread last, so it cannot be overridden through the second argument.
 */
const placed = (places: readonly Place[], more: Partial<StoredDiagram> = {}) => ({
  ...more,
  geometry: {
    nodes: places.map(([id, x, y, width = 600, height = 300]) => ({ id, x, y, width, height })),
  },
})

test('blocks stay where they were put; new ones take free room, or wait below', () => {
  const sheet = sheetWith(2, 2, 60)
  // The saved height of 20 is raised to 92, one row of tiles. Without a paper the room is no
  // higher than that, so the other two find no place and queue below, from 92 + 10 = 102.
  const places = posterPlaces(sheet, placed([['f0', 0, 0, 900, 20]]))
  const first = posterFirstLayout(sheet, {}).blocks
  // A block is never lower than what it holds.
  expect(places.blocks).toEqual([{ id: 'f0', x: 0, y: 0, width: 900, height: 92 }])
  expect(places.waiting.map(({ id, y }) => [id, y])).toEqual([
    ['f1', 102],
    ['f2', 102 + first[1]!.height + 10],
  ])

  // A paper gives room down to at least 1315. The new block starts behind 600 + 10, rounded up to
  // the grid of 8, at 616, and the page ends at its right edge.
  const onPaper = posterPlaces(sheetWith(2, 2), placed([['f0', 0, 0]], { paper: 'A3' }))
  expect(onPaper).toMatchObject({ width: 1541, height: 300, placed: true, waiting: [] })
  expect(onPaper.blocks[1]).toMatchObject({ id: 'f1', x: 616, y: 0 })
})

/**
 * Six is the least number of blocks for which the covered share is checked, and these cover far
 * less than a tenth of the rectangle around them.
 */
const SCATTERED = Array.from({ length: 6 }, (_, at): Place => [`f${at}`, at * 9000, at * 9000, 300, 92])

// Only places that belong to drawn blocks and are then rejected count as ignored; an unknown id
// leaves nothing to reject.
test.each<[string, readonly Place[], object]>([
  ['there are none', [], { placed: false }],
  ['none of them is drawn', [['gone', 0, 0]], { placed: false }],
  ['one lies off the page', [['f0', -1, 0]], { placed: false, ignored: true }],
  ['they are scattered', SCATTERED, { placed: false, ignored: true }],
])('the first layout stands while of the saved places %s', (_, places, told) => {
  const sheet = sheetWith(1, 1, 1, 1, 1, 1)
  const first = posterFirstLayout(sheet, {})
  expect(posterPlaces(sheet, placed(places))).toEqual({ ...first, waiting: [], ...told })
})

test('a block keeps clear of the journey and the stakeholders, and holds what is in it', () => {
  const blocks = [
    { id: 'trip', x: 188, y: 0, width: 1672, height: 112 },
    { id: 'rail', x: 0, y: 0, width: 176, height: 900 },
  ]
  // The corner lies one gap of 10 behind each: 176 + 10 across and 112 + 10 down. The journey
  // itself is not held back by its own band.
  expect(freeCorner(blocks, 'f0', 'trip')).toEqual({ x: 186, y: 122 })
  expect(freeCorner(blocks, 'trip', 'trip')).toEqual({ x: 0, y: 0 })
  // Seven tiles at width 300 need 248; the stakeholder column is no area and falls back to the
  // fixed minimum.
  expect([
    posterBlockFloor(sheetWith(7), {}, 'f0', 300),
    posterBlockFloor(sheetWith(7), {}, 'rail', 300),
  ]).toEqual([248, 40])
})

// A width of 110 leaves (110 - 14) / 6.6, so 14 whole letters in a line and 42 in the default
// three. The blanks around the name must be trimmed, or 42 letters would count as 44.
test.each([
  [42, undefined, false],
  [43, undefined, true],
  [29, 2, true],
])('a name of %i letters on a tile with %s lines', (letters, lines, isCut) => {
  expect(nameLikelyCut(` ${'x'.repeat(letters)} `, 110, lines)).toBe(isCut)
})
