/*
 * Checks which sets of claimed keys collide, including records with their fields and the wildcard.
 */
import { expect, test } from 'vitest'

import { overlaps } from './keyOverlap.ts'

test.each([
  { one: ['element/a/name'], other: ['element/a/name'], met: true },
  { one: ['element/a'], other: ['element/b', 'element/a/name'], met: true },
  { one: ['element/a/name'], other: ['element/a/owner', 'element/ab'], met: false },
  { one: ['*'], other: ['element/a'], met: true },
  { one: ['*'], other: [], met: false },
])('$one and $other are in the way of each other: $met', ({ one, other, met }) => {
  expect(overlaps(new Set(one), new Set(other))).toBe(met)
  // Asked both ways round, since overlapping looks up ancestors differently for each side.
  expect(overlaps(new Set(other), new Set(one))).toBe(met)
})
