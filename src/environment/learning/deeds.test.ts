/*
 * Checks that adding an observation counts as making it only if its history tells of no move from
 * another scope.
 */
import { expect, test } from 'vitest'

import { doneBy } from './deeds.ts'

test.each([
  { history: [], made: 'observation' },
  { history: [{ date: '2026-03-02', kind: 'movedIn', id: 'o', scope: 'sales', number: 1 }], made: undefined },
])('whoever moves an observation to another scope has not made it: $made', ({ history, made }) => {
  const [done] = doneBy({ type: 'observation.add', observation: { id: 'o', history } })
  expect(done?.made).toBe(made)
})
