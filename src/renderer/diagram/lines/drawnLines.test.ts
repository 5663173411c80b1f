/*
 * Checks how path text is split into points.
 */
import { expect, test } from 'vitest'

import { cornersOf } from './drawnLines.ts'

test('the corners of a drawn line are read from any way of writing it', () => {
  // Seven numbers make three points; the last, 5, has no partner and is dropped.
  expect(cornersOf('M1,2 L-3.5.25 Q1e2 4,5')).toEqual([
    { x: 1, y: 2 },
    { x: -3.5, y: 0.25 },
    { x: 100, y: 4 },
  ])
})
