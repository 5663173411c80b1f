import { expect, test } from 'vitest'

import type { SheetJourney } from '#renderer/model/sheets/journeyLanes.ts'

import { bandRowsOf } from './bandRows.ts'

const lane = (counts: readonly number[]) => ({
  cells: counts.map((count) => ({ steps: Array.from({ length: count }) })),
})

test.each([
  {
    common: [3, 1, 1, 3],
    actor: [0, 2, 0, 0],
    weights: [
      [3, 2],
      [1, 3],
    ],
  },
  { common: [5, 1, 1, 1], actor: [0, 0, 0, 0], weights: [[5], [1, 1, 1]] },
  { common: [0, 0], actor: [1, 4], weights: [[1, 4]] },
])('phases with $common steps stand in two rows as $weights', ({ common, actor, weights }) => {
  const journey = {
    phases: common.map((_, at) => ({ id: `p${at}` })),
    lanes: [lane(common), lane(actor)],
  } as unknown as SheetJourney
  expect(bandRowsOf(journey, 2).map((row) => row.map(({ weight }) => weight))).toEqual(weights)
})
